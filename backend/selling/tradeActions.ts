// The one endpoint for trade actions and transfers: a row for each `Type`.
import { TradeAction } from '@/api/selling'
import type { User } from '../account/userRecords'
import { number } from '../core/fields'
import { refuse, type Handler, type Sent, type Topic } from '../core/topic'
import { transfer } from '../wallet/transfers'

const actions: Partial<Record<number, Handler<User, Sent<'StoreInfo/GetOrderChuliInfo'>, void>>> = {
  [TradeAction.transferFunds]: transfer('Frozen_balance'),
  [TradeAction.transferBalance]: transfer('Credit_balance'),
  [TradeAction.transferVouchers]: transfer('MiaoShaCredit'),
}

export const tradeActions: Topic = {
  endpoints: {
    'StoreInfo/GetOrderChuliInfo': (db, user, request, token) =>
      (actions[number(request.Type)] ?? refuse('不支持该操作'))(db, user, request, token),
  },
}
