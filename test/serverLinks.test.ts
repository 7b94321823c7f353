// Links that the local backend sends count as links from outside: a wrong page or key is lost silently.
import { expect, test } from 'vitest'
import { readAddress } from '@/framework/address'
import { fromOutside } from '@/framework/query'
import { isRoute } from '@/framework/routes'
import { createBackend } from '../backend'
import { topics } from '../backend/topics'

const endpoints = topics.flatMap((topic) => Object.keys(topic.endpoints ?? {}))
const actions = topics.flatMap((topic) => topic.backstage ?? [])

/** Adds every page link in `value`. Without "/" or "#" in front, "pages/" is a partner's mini program. */
function collect(value: unknown, links: Set<string>) {
  const link = /(?:"\/|#\/)(pages\w*\/[^"\\]+)|"(pages[A-Z]\w*\/[^"\\]+)/g
  for (const [, rooted, bare] of (JSON.stringify(value) ?? '').matchAll(link)) links.add(rooted ?? bare ?? '')
}

function sentLinks(): string[] {
  const links = new Set<string>()
  // A visitor, the administrator, two merchants, a store manager, a buyer and a scheme member.
  for (const Id of [0, 1, 3, 900, 123, 101, 106]) {
    const backend = createBackend()
    const token = Id ? backend.tokenOf(Id) : ''
    for (const path of endpoints.filter((one) => /\/Get/.test(one)))
      for (const Type of [1, 2])
        collect(backend.call(path, { UserId: Id, MerchId: Type === 1 ? 3 : 900, Type }, token), links)
  }

  const backend = createBackend()
  const { db } = backend
  for (let cid = 0; cid < 100; cid++) collect(backend.call('Public/UserInfo/GetCatListInfo', { cid }), links)
  for (const action of actions.filter(({ title }) => /通知|实物码/.test(title)))
    for (const { id } of action.cases(db)) action.run(db, String(id))
  collect(db, links)
  return [...links]
}

function isWhole(link: string): boolean {
  const { path, query } = readAddress(`/${link}`)
  return isRoute(path) && Object.keys(fromOutside(path, query)).length === Object.keys(query).length
}

test('menus, banners, jump lists and notices name a page and only keys that it accepts', () => {
  const links = sentLinks()
  // One of the home menu, of a jump list and of a notice.
  expect(links).toEqual(
    expect.arrayContaining([
      'pagesChi/index/index',
      'pagesMemberShop/join/index?tshop=1',
      'pagesOrder/sindex/index?state=2',
    ]),
  )
  expect(links.filter((link) => !isWhole(link))).toEqual([])
})
