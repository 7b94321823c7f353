// Handing a part of a balance to another member.
import { checkPayPassword } from '../account/account'
import type { User } from '../account/userRecords'
import { byId, type Db } from '../core/db'
import { number, type Fields } from '../core/fields'
import { refuse } from '../core/topic'
import { limitOf, sentAmount } from './amounts'
import { book } from './ledger'

/**
 * least is inclusive: 4.99 from Credit_balance is refused and 5 passes. isMoney decides whether
 * the sender's limit on amounts applies.
 */
const transferable = {
  Frozen_balance: { name: '消费金', least: 0, isMoney: true },
  Credit_balance: { name: '余额', least: 5, isMoney: true },
  MiaoShaCredit: { name: '积分礼券', least: 0, isMoney: false },
}

/** New members have no name yet. */
const nameOf = ({ NickName, Mobile }: User) => NickName || Mobile

export const transfer =
  (balance: keyof typeof transferable) =>
  (db: Db, sender: User, { PUserId, Pwd, Price }: Fields) => {
    const { name, least, isMoney } = transferable[balance]
    // The password comes first, and all checks precede both bookings, so a refused transfer
    // changes neither side.
    checkPayPassword(sender, Pwd)
    const recipient = byId(db.users, number(PUserId))
    if (!recipient || recipient.IsBlack) refuse('收款用户不存在')
    // Compares the records themselves, so sender has to be the object held in db.users.
    if (recipient === sender) refuse('不能转账给自己')
    const amount = sentAmount(Price, isMoney ? limitOf(sender) : undefined)
    if (amount < least) refuse(`${name}转账不得少于${least}元`)
    if (amount > sender.balances[balance]) refuse(`${name}不足`)
    // The same amount leaves one side and reaches the other, which keeps the total unchanged.
    book(db, sender, balance, -amount, `转账给${nameOf(recipient)}`)
    book(db, recipient, balance, amount, `来自${nameOf(sender)}的转账`)
  }
