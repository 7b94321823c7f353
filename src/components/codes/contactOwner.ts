// Reaching the owner of a scanned car, without ever learning a phone number.
import { computed, ref, watch } from 'vue'
import type { Car } from '@/api/codes'
import { bindOwnMobile } from '@/components/account/profile'
import { useLoad } from '@/components/base/load'
import { locate } from '@/components/device/place'
import { watchVideoFirst } from '@/components/tasks/reward'
import { ask } from '@/framework/ask'
import { openPage, signInFirst } from '@/framework/navigation'
import { noMultipleClicks, usePage } from '@/framework/page'
import { top } from '@/framework/stack'
import { longToast, showNone, showError } from '@/framework/toast'
import { askNumber } from '@/phone/accounts'
import { answerOf, isLost, notLoaded, postUrl, submit } from '@/utils/httpClient'
import { session } from '@/utils/session'
import type { ScannedCode } from './scannedCode'
import { offerUnlock } from './unlock'

/** True when the visitor has a phone number bound, or binds one now; `refused` is the toast for a failure. */
async function hasMobile(refused: string): Promise<boolean> {
  if (session.user.Mobile) return true
  if (!session.signedIn) {
    signInFirst()
    return false
  }
  if (askNumber.missing) {
    openPage('pagesMember/index/bindmob') // by SMS code
    return false
  }
  const bound = await bindOwnMobile()
  if (bound === false) showError(refused, 2000)
  return !!bound
}

const left = '中途退出，无法通知车主！'

/** `send` runs after the video, and returns true when the dialog has done its job. */
const afterVideo = (line: string, button: string, send: () => Promise<boolean>) =>
  offerUnlock({
    line,
    button,
    act: async () => (await watchVideoFirst({ left })) && send(),
  })

async function findCar(lookUp: ScannedCode['lookUp'] | undefined) {
  if (!lookUp) return null
  const Uid = session.user.Id || undefined
  return 'scannum' in lookUp
    ? postUrl('MoveCar/GetScaNumInfo', { Id: 0, Cid: 0, Uid, scannum: lookUp.scannum })
    : postUrl('MoveCar/GetCarInfo', { ...lookUp, Uid })
}

/** Its receiver may pay for each. */
const unsure = '没有收到结果，消息可能已经发出，请先等一等对方'

/** `answers`: the owner has opened the page from a notice. */
export function useContact(code: ScannedCode | undefined, answers: boolean) {
  const { Id = 0, Cid = 0 } = code ?? {}
  const car = useLoad(
    () => findCar(code?.lookUp),
    // The platform's reply also holds the owner's phone numbers, which are not kept. A new sticker's car has no plate yet.
    ({ carNum, carName, carType }: Partial<Car>) => ({
      carNum: carNum || '',
      carName: carName ?? '',
      carType: carType ?? '',
    }),
    notLoaded,
  )
  /** What the car's card offers. */
  const offer = computed(() => {
    if (!session.user.PubNumberSubscribe) return 'sticker'
    return answers && session.user.Mobile ? 'reply' : 'notice'
  })

  const address = ref('')
  /** Known, if perhaps without the name of the place. */
  const located = ref(false)
  async function findAddress(tapped: boolean) {
    const place = await locate('为了告诉车主车辆所在的位置，请允许获取位置信息', { tapped })
    if (!place) return
    located.value = true
    address.value = place.name || place.address
  }
  const at = () => address.value && `在${address.value}`
  // Only a message names the place, and only the card of a known car offers one.
  watch(
    () => !!car.data?.carNum,
    () => void findAddress(false),
    { once: true },
  )

  async function sendMessage(Content: string, done: string) {
    const request = {
      Id,
      Cid,
      UserId: Cid,
      SUserId: session.user.Id,
      CarNum: car.data?.carNum ?? '',
      Content,
    }
    const sent = await submit('MoveCar/SendMessageCar', request, { loading: '正在通知', unsure })
    if (sent) void ask(done, { title: '微信通知成功', cancel: '' })
    return !!sent
  }

  /** The owner may have changed the plate since. Nothing goes out to a receiver whose car isn't found. */
  async function findAgain() {
    await car.reload()
    if (car.state === 'failed') showNone(car.problem)
    return car.state === 'ready'
  }

  async function sendSms() {
    if (!(await findAgain())) return false
    const { Id: uid, Mobile } = session.user
    const reply = await postUrl(
      'MoveCar/SendSmsInfo',
      { cid: Cid, uid, Mobile },
      { loading: '正在发送', quiet: true },
    )
    if (isLost(reply)) showNone(unsure, longToast)
    else if (answerOf(reply)) showNone('短信发送成功')
    else
      showNone(
        car.data?.carNum && offer.value === 'notice' ? '短信发送失败，请改用微信通知车主' : '短信发送失败',
      )
    return true
  }

  const page = usePage()

  async function isLocated(refused: string) {
    if (located.value) return true
    showNone('正在获取位置')
    await findAddress(true)
    if (top.value !== page) return false
    if (!located.value) showNone(refused, longToast)
    return located.value
  }

  const sendNotice = async () =>
    (await findAgain()) &&
    sendMessage(
      `您的爱车${at()}阻挡了交通，请麻烦来挪一下车，收到点击回复我！`,
      '已经发送了微信通知给车主，敬请等待回音！',
    )

  /** After its video a notice waits for the position, as long as the dialog is open. */
  async function askNotice() {
    let [isDue, isOpen] = [false, true]
    await offerUnlock({
      line: '微信公众号通知您和车主',
      button: '微信通知车主',
      async act() {
        isDue ||= await watchVideoFirst({ left })
        if (!isDue || !(await isLocated('微信通知需开启定位地址！')) || !isOpen) return false
        isDue = false
        return sendNotice()
      },
    })
    isOpen = false
  }

  const reply = noMultipleClicks(
    async () =>
      (await isLocated('微信回复需开启定位地址！')) &&
      sendMessage(
        `您${at()}正在赶过来中，麻烦稍等会，谢谢！`,
        '已经发送了回复信息，请尽快前往车辆位置挪车！',
      ),
  )

  function isFound() {
    if (!car.data) showNone(car.state === 'loading' ? '正在查找车主' : car.problem || '请先扫描车上的挪车码')
    return !!car.data
  }

  const withMobile = (refused: string, step: () => unknown) =>
    noMultipleClicks(async () => (await hasMobile(refused)) && step())

  return {
    car,
    address,
    offer,
    reply,
    sms: withMobile(
      '请授权后再短信车主',
      () => isFound() && afterVideo('系统发一条免费短信给车主', '发短信给车主', sendSms),
    ),
    notice: withMobile('请授权后再通知车主', askNotice),
    /** The platform has no endpoint for calls, so nothing is asked for first. */
    call: () => showNone('暂不支持电话通知，请使用短信通知', longToast),
    claim: withMobile('请授权后再领取车贴', () => openPage('pagesMovecode/getCarNum/getCarNum')),
  }
}
