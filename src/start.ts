// Puts the app together in the page's `#app`. Tests start it anew for each case.
import { createApp } from 'vue'
import { appShown, launchApp, linkOpened } from './App'
import AppFrame from './framework/AppFrame.vue'
import { ask, fetchCode } from './framework/ask'
import { cover } from './framework/cover'
import { listen } from './framework/events'
import { fromOutside } from './framework/query'
import { homeRoute, isRoute } from './framework/routes'
import { readAddress } from './framework/address'
import { guardPages } from './framework/signInGuard'
import { currentEntry } from './framework/history'
import { openPage } from './framework/navigation'
import { startStack } from './framework/stack'
import './framework/style.css'
import Home from './pages/index/index.vue'
import { overlay, showNone } from './framework/toast'
import { keepView } from './framework/views'
import { startPhone } from './phone/start'
import { config } from './utils/config'
import { postUrl } from './utils/httpClient'
import { session } from './utils/session'

/** What the address says, as a link from outside. */
function linkHere() {
  const { path, query } = readAddress(location.hash)
  return { path, query: fromOutside(isRoute(path) ? path : homeRoute, query) }
}

document.addEventListener('resume', appShown)
// Only a new link has no entry yet. This comes before the stack opens the page, which asks who brought the user.
addEventListener('popstate', () => currentEntry() || linkOpened(linkHere()))
addEventListener('storage', ({ key }) => key === config.UserInfo && session.follow())
// A page that the browser's back button brings to life again was told nothing of what has been stored meanwhile.
addEventListener('pageshow', ({ persisted }) => persisted && session.follow())
listen('sessionEnded', session.renew)

/** As the browsers and Vite word it. Where a tap needs a file, `openDialog` or the page says that it didn't come. */
const missingFile = /import\w* (a )?module|preload CSS/i

// An error that nobody catches: the page stays, and a toast says that the action failed. Another toast knows better.
addEventListener('unhandledrejection', ({ reason }) => {
  if (!(reason instanceof Error) || reason instanceof DOMException) return
  if (!missingFile.test(reason.message) && !overlay.toast) showNone('操作没有成功，请重试')
})

// A picture that can't be loaded: show the app's placeholder, not the browser's broken-image icon.
addEventListener(
  'error',
  ({ target }) => {
    if (!(target instanceof HTMLImageElement) || target.src.endsWith(config.MissingPicture)) return
    target.src = config.MissingPicture
  },
  true,
)
/** Fetched while the network is still there; the browser forgets a picture that nothing refers to. */
const placeholder = new Image()
setTimeout(() => (placeholder.src = config.MissingPicture), 5000)

async function offerApp(why: string) {
  if (await ask(why, { ok: '下载 App', cancel: '知道了' })) openPage('pagesCell/index/down')
}

/** `trustAddress` lets a test start at a page as if another page had opened it. */
export function startApp({ trustAddress = false } = {}) {
  // Most starts show the home tab: its code comes with the first file.
  keepView(homeRoute, Home)
  startPhone({
    ...config,
    report: postUrl,
    cover,
    fetchCode,
    explain: (text) => ask(text, { ok: '知道了', cancel: '' }),
    offerApp,
  })
  session.restore()
  guardPages(() => session.user.Id)
  const link = linkHere()
  const isReload = !!currentEntry()
  startStack(trustAddress)
  const app = createApp(AppFrame)
  app.config.errorHandler = (error) => console.error(error)
  app.mount('#app')
  launchApp(link, isReload)
  return app
}
