// Requests the home tab's content while the app's code is still loading, and says so when that doesn't come. The build
// inlines this into `index.html`.
import { contentCall, goodsCall } from '@/components/home/homeCalls'
import { readAddress } from './framework/address'
import { readStore } from './framework/store'
import { connection } from './utils/connection'
import { requestAhead } from './utils/request'

const user = readStore(connection.UserInfo)
const { path } = readAddress(location.hash)

if (user?.Id && readStore(connection.Token) && (!path || path === 'pages/index/index')) {
  requestAhead(...goodsCall(1))
  requestAhead(...contentCall(user.Id))
}

addEventListener(
  'error',
  ({ target }) => {
    const launch = document.querySelector<HTMLElement>('.launch')
    if (!launch || !(target instanceof HTMLScriptElement)) return
    const isAtRoot = /^\/(index\.html)?$/.test(location.pathname)
    launch.textContent = isAtRoot ? '网络不给力，点这里重新加载' : '应用没有打开：它要放在域名的根目录下'
    launch.classList.add('failed')
    launch.onclick = () => location.reload()
  },
  true,
)
