// Puts the app together in the page's `#app`. Tests start it anew for each case.
import { createApp } from 'vue'
import { appShown, launchApp } from './App'
import AppFrame from './framework/AppFrame.vue'
import { listen } from './framework/events'
import { guardPages, mayOpen } from './framework/navigation'
import { homeRoute, signInRoute } from './framework/routes'
import { readAddress } from './framework/address'
import { isTab, keepView, startStack } from './framework/stack'
import './framework/style.css'
import Home from './pages/index/index.vue'
import { showToast } from './framework/toast'
import { startPhone } from './phone/start'
import { config } from './utils/config'
import { postUrl } from './utils/httpClient'
import { session } from './utils/session'

document.addEventListener('resume', appShown)
addEventListener('storage', session.follow)
listen('sessionEnded', session.renew)

// A fault where nobody waited for the outcome: the page stays, and the user knows.
addEventListener('unhandledrejection', ({ reason }) => {
  if (reason instanceof Error && !(reason instanceof DOMException)) showToast('操作没有成功，请重试')
})

// A picture that can't be loaded: the app's own one in place of the browser's torn page.
addEventListener(
  'error',
  ({ target }) => {
    if (!(target instanceof HTMLImageElement) || target.src.endsWith(config.MissingPicture)) return
    target.src = config.MissingPicture
  },
  true,
)

export function startApp() {
  // Most starts show the home tab: its code comes with the first file.
  keepView(homeRoute, Home)
  startPhone({ ...config, report: postUrl })
  session.restore()
  guardPages(() => session.signedIn)
  const { path, query } = readAddress(location.hash)
  // A signed-out user meets the sign-in page first, unless a link opened a page for everybody.
  startStack((route) => (mayOpen(route) && (session.signedIn || !isTab(route)) ? route : signInRoute))
  const app = createApp(AppFrame)
  app.config.errorHandler = (error) => console.error(error)
  app.mount('#app')
  launchApp({ path, query })
  return app
}
