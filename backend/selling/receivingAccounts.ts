// The accounts into which buyers pay a seller directly.
import { isReceivingKind, receivingFields, type CellpaybankInfo } from '@/api/receivingAccounts'
import { checkPayPassword } from '../account/account'
import { byId, type Db } from '../core/db'
import { flag, text } from '../core/fields'
import { refuse, type Topic } from '../core/topic'

const tables = () => ({
  /** By the owner's `Id`. */
  receivingAccounts: {} as Record<number, CellpaybankInfo>,
})

declare module '../core/db' {
  interface Db extends ReturnType<typeof tables> {}
}

function start(db: Db) {
  // These users must exist before `start` runs: destructuring a missing one would throw.
  for (const Id of [1, 101, 123]) {
    const { RealName, NickName, Mobile } = byId(db.users, Id)!
    const name = RealName || NickName
    db.receivingAccounts[Id] = {
      IsZfb: true,
      ZfbName: name,
      ZfbZhanghao: Mobile,
      ZfbMobile: Mobile,
      IsBank: true,
      BankKhh: '中国工商银行无锡滨湖支行',
      BankKhm: name,
      BankCard: `62220211${Mobile}`,
      BankMobile: Mobile,
    }
  }
}

/**
 * A user without saved accounts gets just `payPwdStatus`, since spreading undefined adds nothing.
 * Whoever saves must first name a known kind, which picks the fields, and pass the password check;
 * nothing is written before that.
 */
export const receivingAccounts: Topic = {
  tables,
  start,
  endpoints: {
    'StoreInfo/GetCellpaybankInfo': (db, user) => ({
      ...db.receivingAccounts[user.Id],
      payPwdStatus: !!user.payPassword,
    }),

    'StoreInfo/GetCellSetpaybankInfo': (db, user, { Type, Pwd, open, val1, val2, val3, val4 }) => {
      const kind = text(Type)
      if (!isReceivingKind(kind)) refuse('请选择收款方式')
      checkPayPassword(user, Pwd)
      const sent = [val1, val2, val3, val4].map(text)
      // The fourth value may stay empty, and switching a kind off needs none.
      if (flag(open) && sent.slice(0, 3).includes('')) refuse('请填写完整的收款信息')
      const { offered, values } = receivingFields[kind]
      const accounts = (db.receivingAccounts[user.Id] ??= {})
      accounts[offered] = flag(open)
      // Values are stored when switching off, too, so blanks replace what was there. The fields of
      // the other kind stay as they are.
      values.forEach((field, index) => (accounts[field] = sent[index]))
    },
  },
}
