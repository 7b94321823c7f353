// Stands in for WeChat's hosts: the pages of imported articles and dramas, and voice recordings.
import { dramaKind } from '@/api/articles'
import type { Db } from '../core/db'
import { escape } from '../host/pictures'
import { byUnique } from './articleRecords'

/**
 * Served for the key “subscribe” when no article has that key.
 */
const subscribe = {
  Article_Title: '关注“柚栈”公众号，消息不错过',
  Article_Content: `<p><img src="/static/logo.png" alt="" style="display:block;width:96px;margin:24px auto"></p>
<p>订单发货、补贴到账、秒杀开场，都会通过公众号第一时间通知您。</p>
<p><b>关注方法</b><br>打开微信，点右上角的“+”，选择“添加朋友 → 公众号”，搜索“柚栈”并关注。</p>`,
}
const deleted = { Article_Title: '该内容已被发布者删除', Article_Content: '' }

/**
 * Browsers let a video start by itself only when it is muted, and playsinline keeps it inside the
 * page on phones.
 */
const player = '<video src="/static/local/drama.webm" controls autoplay muted playsinline></video>'

/**
 * The title is plain text and is escaped. The content goes in as it is because it already consists
 * of HTML.
 */
const pageOf = (title: string, content: string) => `<!doctype html><html lang="zh-Hans"><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>${escape(title)}</title>
<style>body{margin:20px 16px 72px;font:16px/1.75 system-ui;color:#333}h1{font-size:21px;line-height:1.4}img,video{width:100%;border-radius:8px}</style>
<h1>${escape(title)}</h1>${content}</html>`

export function answerWeChat(db: Db, pathname: string): Response {
  // Any voice request is redirected to the same local recording, before the path is read as an
  // article key.
  if (pathname.endsWith('/voice/getvoice')) {
    return new Response(null, { status: 302, headers: { Location: '/static/local/voice.mp3' } })
  }
  const unique = pathname.split('/').at(-1) ?? ''
  const article = byUnique(db, unique)
  // The last part of the path is the key. An article comes first, then the subscribe page, and any
  // other key gets the “deleted” text with an ordinary success status.
  const { Article_Title, Article_Content } = article ?? (unique === 'subscribe' ? subscribe : deleted)
  // The player goes above the text of a drama only.
  const html = pageOf(Article_Title, (article?.Type === dramaKind ? player : '') + Article_Content)
  return new Response(html, { headers: { 'Content-Type': 'text/html; charset=utf-8' } })
}
