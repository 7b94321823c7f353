// Getting onto the store's WiFi, and the red packet and coins that wait there.
import { computed, nextTick, reactive, ref } from 'vue'
import { RewardCode } from '@/api/tasks'
import { claimReward } from '@/components/tasks/reward'
import { openDialog } from '@/framework/ask'
import { noMultipleClicks } from '@/framework/page'
import { showLoading, showNone } from '@/framework/toast'
import { readDevice, writeClipboard } from '@/phone/device'
import { watchVideo } from '@/phone/video'
import { connectWifi, isWifiOn } from '@/phone/wifi'
import { amountText } from '@/rules/money'
import { confirmed, isLost, postUrl } from '@/utils/httpClient'
import { fz } from '@/utils/clipboard'
import { session } from '@/utils/session'
import { playClip } from '@/utils/voice'
import type { Store } from './loadStore'

/** By the code of the phone's WiFi service. */
const failures: Record<number, string> = {
  12000: '未先调用 startWifi 接口',
  12001: '当前系统不支持相关能力',
  12002: 'Wi-Fi 密码错误',
  12003: '连接超时',
  12004: '重复连接 Wi-Fi',
  12005: '未打开 Wi-Fi 开关',
  12006: '未打开 GPS 定位开关',
  12007: '用户拒绝授权连接 Wi-Fi',
  12008: '无效 SSID',
  12009: '系统运营商配置拒绝连接 Wi-Fi',
  12010: '请忘记当前网络重新连接，或复制密码手动连接',
  12011: '应用在后台无法配置 Wi-Fi',
  12013: '系统保存的 Wi-Fi 配置过期，建议忘记 Wi-Fi 后重试',
  12014: '无效的 WEP / WPA 密码',
}

/** The first systems on which an app can join a network. */
const firstVersion = { android: 6, ios: 12 }

/**
 * The way starts at `idle`, where it also stays when the viewer gives up the switch or the video.
 * Past `connecting`, the three states other than `connected` lead to the password.
 */
type State = 'idle' | 'connecting' | 'unsupported' | 'byHand' | 'failed' | 'connected'

/** Why the password is to be used; any other state is a failed connection. */
const reasons: Partial<Record<State, string>> = {
  unsupported: '由于手机不自动连接,请点前往设置，粘贴密码连接',
  byHand: '请打开手机的WiFi设置，选择下面的WiFi，粘贴密码连接',
}

/**
 * Loaded when a dialog first needs it.
 */
const wifiDialog = () => import('./WifiDialog.vue')
/**
 * Shared by the WiFi video and the daily coins, so coins asked for right after connecting have to
 * wait out the 30 seconds.
 */
const gap = { since: 'lastReward', seconds: 30, text: (left: number) => `再等${left}秒再连接` } as const

/** `refresh` loads the viewer's balance and coins again. */
export function useStoreWifi(store: () => Store, refresh: () => unknown) {
  const state = ref<State>('idle')
  /** A refused red packet is not offered again. */
  const packetTried = ref(false)
  /** The video was watched already; a second try needs no other. */
  let unlocked = false

  const showPrompt = (lines: string[], button: string) =>
    openDialog(wifiDialog, { logo: store().info.Logo, title: store().name, lines, button })

  const askForVideo = (gain: string, button: string) =>
    showPrompt(['请先观看一段6秒~15秒的广告视频', gain], button)

  // Built at each claim because `store()` may return a newer store after a refresh.
  const rewardOptions = () => ({
    gap,
    RewardId: String(store().Wid),
    user: { UserId: store().MerchId, LoginAuthId: session.user.Id },
    texts: { left: '中途退出，无法连接WIFI！', claiming: '请稍候' },
  })

  // The password is copied before the dialog opens, so the title can say whether that worked. The
  // facts stay readable for typing by hand when it did not.
  async function showPassword() {
    const { name, wifi } = store()
    const password = wifi.PassWord ?? ''
    const copied = await writeClipboard(password)
    // `failed` has no entry of its own and takes the general reason.
    const why = reasons[state.value] ?? '由于操作系统限制,WIFI信号不稳定,请使用密码连接'
    const again = await openDialog(wifiDialog, {
      title: copied ? 'Wi-Fi密码复制成功' : '手动连接Wi-Fi',
      done: copied,
      lines: [why],
      facts: [`品牌名称:${name}`, `WiFi名称:${wifi.Ssid ?? ''}`, `WiFi密码:${password}`],
      button: state.value === 'byHand' ? '复制密码' : '前往设置，粘贴密码',
    })
    if (again) await fz(password, 'WIFI密码复制成功')
  }

  // Asks again after each 已开启, because the viewer's word does not prove that the WiFi is on.
  // Closing the prompt ends the round with false.
  async function switchedOn(): Promise<boolean> {
    if (await isWifiOn()) return true
    void playClip('sound/wifi_off')
    return !!(await showPrompt(['请检查手机WiFi是否开启'], '已开启')) && switchedOn()
  }

  // True means that the connection may go ahead. No video is needed if one was watched before, if
  // the platform has none or if the store's `IsAd` is off.
  async function unlock(): Promise<boolean> {
    if (unlocked || watchVideo.missing || !store().wifi.IsAd) return true
    void playClip('sound/wifi_video')
    if (await askForVideo('即可成功解锁本店WiFi', '立即连接'))
      await claimReward(RewardCode.storeWifi, { ...rewardOptions(), unlock: () => (unlocked = true) })
    // The flag decides, not the result of the claim: once `claimReward` has called `unlock`, the
    // way is open even if no reward came of it.
    return unlocked
  }

  // Shows the outcome as state, sound and text. `connectWifi` gives 0 for success, and any other
  // code counts as failed.
  async function join() {
    const { Ssid = '', PassWord = '' } = store().wifi
    state.value = 'connecting'
    const close = showLoading('Wifi连接中')
    const failure = await connectWifi(Ssid, PassWord)
    close()
    state.value = failure ? 'failed' : 'connected'
    void playClip(failure ? 'sound/wifi_failed' : 'sound/wifi_connected')
    // 0 and codes outside the table have no text, so undefined is passed here.
    showNone(failures[failure])
  }

  async function lianjie() {
    // A browser neither joins a network nor knows whether WiFi is on.
    if (connectWifi.missing) {
      if (!(await unlock())) return
      state.value = 'byHand'
      return showPassword()
    }
    // The switch comes before the version and the video, so nobody watches an advertisement with
    // the WiFi turned off.
    if (!(await switchedOn())) return
    const { system, systemVersion } = await readDevice()
    // Compares the main number only: Android 5.1 gives 5 and is below 6, while iOS 12.4 gives 12
    // and passes. An older system gets the password without a video.
    if (parseInt(systemVersion) < firstVersion[system]) {
      state.value = 'unsupported'
      await showPassword()
    } else if (await unlock()) await join()
  }

  // Claims the newcomer's packet once and settles a lost answer by looking at the store again.
  async function takeRedPacket() {
    const request = { MerchId: store().MerchId, UserId: session.user.Id }
    const reply = await postUrl('StoreInfo/GetMerchBusinessAct', request)
    // Without an answer it stays on offer; the server gives it only once.
    packetTried.value = !isLost(reply)
    // Tells from fresh data whether the packet was taken. Without the tick `store()` would still
    // return the store from before the refresh.
    async function recover() {
      await refresh()
      await nextTick() // `store` is a prop
      return !!store().info.IsJoinBusinessAct
    }
    const taken = await confirmed(reply, { recover })
    if (taken)
      showNone(`领取成功，当前余额${amountText(taken.Credit_balance ?? store().info.Credit_balance)}元`)
    // Runs after a refusal too, so the balance and the offer match the server again.
    await refresh()
  }

  // Coins need a video of their own each time; the one watched for the WiFi does not count.
  async function takeCoins() {
    if (!(await askForVideo('观看广告领取本店红包币', '立即领取'))) return
    if (await claimReward(RewardCode.redPacket, rewardOptions())) await refresh()
  }

  // The button's text and its action come from the same row, so they cannot drift apart when the
  // state changes.
  const offer = computed((): [text: string, act: () => unknown] => {
    if (state.value === 'idle') return ['点击连接商家无线WIFI', lianjie]
    if (state.value === 'connecting') return ['正在连接WiFi · 请耐心等待', lianjie]
    if (state.value === 'unsupported') return ['手机版本不支持，点击手动连接', showPassword]
    if (state.value === 'byHand') return ['查看WiFi名称和密码', showPassword]
    if (state.value === 'failed') return ['WiFi连接异常 · 点击手动连接', showPassword]
    // Reached only when connected. A gift of 5 that is neither taken nor tried offers the red
    // packet; after that the daily coins take its place.
    const { GiftAmount, IsJoinBusinessAct } = store().info
    return GiftAmount > 0 && !IsJoinBusinessAct && !packetTried.value
      ? ['点击领取新人红包', takeRedPacket]
      : ['打卡领取本店红包币', takeCoins]
  })

  // `reactive` unwraps the refs, so the page reads `state` and `text` without `.value`. `act`
  // looks up the offer at the moment of the tap.
  return reactive({
    state,
    text: computed(() => offer.value[0]),
    act: noMultipleClicks(() => offer.value[1]()),
  })
}
