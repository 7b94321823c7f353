// Requests the home tab's content while the app's code is still loading. The build inlines this into `index.html`.
import { contentCall, goodsCall } from '@/components/home/homeCalls'
import { readAddress } from './framework/address'
import { readStore } from './framework/store'
import { connection } from './utils/connection'
import { requestAhead } from './utils/request'

const user = readStore<{ Id?: number }>(connection.UserInfo)
const { path } = readAddress(location.hash)

if (user?.Id && readStore(connection.Token) && (!path || path === 'pages/index/index')) {
  requestAhead(...goodsCall(1))
  requestAhead(...contentCall(user.Id))
}
