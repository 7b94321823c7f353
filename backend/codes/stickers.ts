// Printed codes come by post. Here /backstage shows what each one says, for the scanner's text field.
import type { Db } from '../core/db'
import { refuse, type Topic } from '../core/topic'
import { sendNotice } from '../host/notices'
import { stickerTables, type Sticker } from './stickerRecords'

/**
 * The two kinds of page read the number under different names, `sn` and `scannum`. Cars and pets
 * share the second page.
 */
const pageOf = ({ kind, Scannum }: Sticker) =>
  kind === 'wifi'
    ? `/pagesCommission/userindex/index?sn=${Scannum}`
    : `/pagesMovecode/index/index?scannum=${Scannum}`

const printedText = (db: Db, sticker: Sticker) => `${db.host}#${pageOf(sticker)}`

export const stickers: Topic = {
  tables: stickerTables,
  backstage: [
    {
      group: '其他用户',
      title: '扫描实物码',
      // Bound stickers stay in the list, so scanning one again can be tried too.
      cases: (db) =>
        db.stickers.map((sticker) => ({
          id: sticker.Scannum,
          about: `${sticker.used ? '已绑定' : '未绑定'}：${printedText(db, sticker)}`,
        })),
      run(db, id) {
        // `refuse` never returns, so `sticker` is defined from here on.
        const sticker = db.stickers.find(({ Scannum }) => Scannum === id) ?? refuse('实物码不存在')
        sendNotice(db, '扫描到实物码', sticker.Scannum, pageOf(sticker))
      },
    },
  ],
  // Pushing rather than assigning keeps the rows that other topics' start data, such as
  // `startWifi`, put into the same table.
  start(db) {
    db.stickers.push(
      { Scannum: 'car10000101', kind: 'car', UserId: 101, used: false },
      { Scannum: 'car10000102', kind: 'car', UserId: 101, used: false },
      { Scannum: 'wifi10000101', kind: 'wifi', UserId: 101, used: false },
    )
  },
}
