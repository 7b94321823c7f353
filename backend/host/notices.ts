// Queued notices; /backstage delivers them to the app in the same browser.
import type { Notice } from '@/api/backstage'
import type { Db } from '../core/db'

export const noticeTables = () => ({
  notices: [] as Notice[],
})

/** `page`: a route with its query, "/pagesOrder/index/index?state=1". */
export function sendNotice(db: Db, title: string, content: string, page: string, price?: number) {
  db.notices.push({
    title,
    content,
    payload: { title, session_id: '100001', page, ...(price ? { price } : {}) },
  })
}
