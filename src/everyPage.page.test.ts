/*
 * Opens each built page in turn while the server answers every request with a useless reply, and
 * fails if anything was logged as an error. The faults are collected over the whole run, so one
 * result names all broken pages.
 */
import { expect, test, vi } from 'vitest'
import { openPage } from '@/framework/navigation'
import { routes, type Route } from '@/framework/routes'
import { isBuilt, viewOf } from '@/framework/views'
import { openApp, server } from '~test/app'

const built = (Object.keys(routes) as Route[]).filter(isBuilt)
const query = { id: 47, type: 1, state: 0, osn: '1', oid: '1' }

// Replies without the fields that a page reads, as a changed or overloaded server sends them.
test.each(['{"Result":true}', '<h1>502 Bad Gateway</h1>'])(
  'no page breaks when all that it gets is %s',
  async (reply) => {
    // The app starts with proper replies; only the pages opened afterwards get the bad one.
    await openApp('pagesMember/black/index', { as: 101 })
    server.answers('*', reply)
    const faults: string[] = []
    let route: Route | undefined
    // `route` is read when the error is logged, which is why it is declared outside the loop.
    vi.spyOn(console, 'error').mockImplementation((error) => void faults.push(`${route}: ${error}`))
    for (route of built) {
      openPage(route, query, 'relaunch')
      await vi.waitFor(() => expect(viewOf(route!)).toBeTruthy(), 10_000)
      // Leaves time for the replies to arrive and be rendered; a later error would be put down to
      // the next page.
      await new Promise((resolve) => setTimeout(resolve, 60))
    }
    expect(faults).toEqual([])
  },
  120_000,
)
