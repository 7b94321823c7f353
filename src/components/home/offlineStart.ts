// Starting the app without a network.
import { ask } from '@/framework/ask'
import { after, onClose } from '@/framework/page'
import { restartApp } from '@/phone/device'
import { globalData } from '@/utils/globalData'
import { showNone } from '@/framework/toast'

const restartDelay = 30_000

/** Runs `load` now, and again whenever the network comes back while `isLoaded` is false. */
export function loadWhenOnline(load: () => Promise<void>, isLoaded: () => boolean) {
  const retry = () => isLoaded() || load()
  addEventListener('online', retry)
  onClose(() => removeEventListener('online', retry))
  void load().then(() => isLoaded() || after(restartDelay, () => isLoaded() || offerRestart()))
}

/** iOS may deny a newly installed app the network until it restarts. */
async function offerRestart() {
  if (navigator.onLine || !globalData.isIOS) return
  const text = '系统检测到您的网络存在问题，请点击确定重启应用'
  if (await ask(text, { title: '温馨提示' })) restartApp()
  else showNone('请尝试重启应用解决此问题')
}
