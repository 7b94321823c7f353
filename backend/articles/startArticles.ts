// The articles and dramas at the start.
import { ArticleKind, dramaKind } from '@/api/articles'
import { add, timeText, type Db } from '../core/db'
import { picture } from '../host/pictures'
import type { Article } from './articleRecords'
import { dramas, news, notices, school, study } from './startTexts'

const image = (subject: string, view: number) =>
  `<p><img src="${picture('goods', subject, view)}" alt=""></p>`
/**
 * A heading is one to five characters before a full-width colon: “用法：温水冲泡” becomes an h3 with 用法
 * and a paragraph with the rest. Without such a start the whole section is one paragraph.
 */
const paragraph = (section: string) =>
  section.replace(
    /^(?:(.{1,5})：)?(.*)$/,
    (_, heading, text) => `${heading ? `<h3>${heading}</h3>` : ''}<p>${text}</p>`,
  )

/** What sets some articles apart, by the subject of their pictures. */
const extras: Record<string, Partial<Article>> = {
  蜂蜜柚子茶: { Mp3_Content: 'youzicha' },
  羽绒被: { Article_Unique: 'yurongbei' },
  小猫: { Article_Unique: 'yangmao' },
  团队笔记书: { level: 1 },
  运动球: { level: 3 },
}

/**
 * Fills db.articles kind by kind. Notices go in under the school kind, after the school texts.
 */
export function startArticles(db: Db) {
  const kinds = [
    [ArticleKind.news, news],
    [ArticleKind.study, study],
    [ArticleKind.school, [...school, ...notices]],
    [dramaKind, dramas],
  ] as const
  for (const [Type, texts] of kinds) {
    for (const [index, [CategoryId, Article_Title, subject, ...sections]] of texts.entries()) {
      // The picture goes between the first section and the rest, so a text of one section has none
      // in its content.
      const [lead = '', ...rest] = sections.map(paragraph)
      // The first text of a kind is dated one day back, the second two days, and so on. The extras
      // come last so that they replace the defaults, such as the empty Article_Unique.
      add(db.articles, {
        Type,
        CategoryId,
        UserId: 1,
        Article_Title,
        Article_Content: rest.length ? lead + image(subject, 3) + rest.join('') : lead,
        Article_Unique: Type === dramaKind ? `drama-${index + 1}` : '',
        Resp_Img: picture('goods', subject),
        Readnum: Math.round(9860 / (index + Type)),
        CreateTime: timeText(db.now() - (index + 1) * 86_400_000),
        ...extras[subject],
      })
    }
  }
}
