// The actions of the share builder: copy the text, send the page, post the poster, save the pictures.
import { ref } from 'vue'
import { platformId } from '@/api/knownMerchants'
import { UrlLinkKind } from '@/api/teams'
import { mayUseAlbum, savedText, saveToAlbum } from '@/components/device/poster'
import { pasteIt, shareAt } from '@/components/links/share'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { showLoading, showNone } from '@/framework/toast'
import { writeToAlbum } from '@/phone/camera'
import { downloadFile } from '@/phone/files'
import { shareTo } from '@/phone/weixin'
import { fz } from '@/utils/clipboard'
import { globalData } from '@/utils/globalData'
import { submit } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { noteShare } from '../actions'
import { picturesOf, shareText, type SharedGoods } from './sharedGoods'

/**
 * Derived from what useSharing returns, so a member added there is typed for its users as well.
 */
export type Sharing = ReturnType<typeof useSharing>

/** `mayShare`: the server lets the user share; the others are asked to join a store manager first. */
export function useSharing(goods: SharedGoods, mayShare: boolean) {
  const { Id: shareid } = session.user
  const query = { id: goods.Id, shareid }
  const route = 'pagesOrder/goods/goods'
  const pictures = picturesOf(goods)
  /** The picture of the card sent to friends. */
  const cardPicture = ref(pictures[0]!)
  const text = ref('')

  // Runs the action for those who may share and hands back its result. The others get the joining
  // page, under the current sharer's id or else the platform's.
  function forSharers(run: () => unknown) {
    if (mayShare) return run()
    openPage('pagesMember/joinshop/index', { sid: globalData.shareid || platformId })
    showNone('请先加入店长')
  }

  /** The share text ends in a mini-program link, which the server makes. */
  async function buildText() {
    const reply = await submit(
      'WeChatWeb/GetUrlLink',
      { Type: '2', leix: UrlLinkKind.wholePath, path: `${route}?id=${goods.Id}&shareid=${shareid}` },
      { accepted: ({ openlink }) => !!openlink, refused: '链接获取失败' },
    )
    if (reply?.openlink) text.value = shareText(goods, reply.openlink)
  }
  // The request under way, if any. Callers that come meanwhile wait for the same one, and it is
  // cleared at the end so that a failed one can be repeated.
  let building: Promise<void> | undefined
  /** Builds the text once; tries again after a failure, which leaves it empty. */
  async function holdText() {
    if (!text.value) await (building ??= buildText().finally(() => (building = undefined)))
    return text.value
  }

  // Without a finished text, fz gets the promise of one, so copying begins at once instead of
  // after the server's reply.
  const copyText = (done: string) => fz(text.value || holdText(), done)

  async function sendPage(target: 'chat' | 'moments') {
    if (shareTo.missing) return copyText(pasteIt)
    // Not awaited, so the share doesn't wait for the link to be made.
    void copyText('请长按粘贴这一刻想法')
    // Only the card for a chat follows the chosen cardPicture; moments get the first picture.
    const image = target === 'chat' ? cardPicture.value : pictures[0]
    const shared = await shareAt(target, { route, query, title: goods.Title, image })
    if (shared && target === 'moments') await noteShare(goods)
  }

  async function postPicture(picture: Blob) {
    if (shareTo.missing) return copyText('文案已复制，请保存图片后到微信发布')
    void copyText('文案复制成功')
    // A share that didn't happen is neither noted nor praised.
    if (!(await shareTo('moments', { kind: 'picture', title: goods.Title, picture }))) return
    if ((await noteShare(goods))?.Result) showNone('分享成功')
  }

  return { goods, pictures, cardPicture, text, forSharers, holdText, copyText, sendPage, postPicture }
}

/**
 * Saves one picture after the other and goes on after a failure. With 3 of 5 saved, the toast
 * reports 2 lost; with none saved, it gives no number.
 */
export async function savePictures(pictures: (string | Blob)[]) {
  if (!pictures.length) return showNone('请先选择图片')
  // Permission is settled once, before the first download, so a refusal ends everything without a
  // loading sign.
  if (!(await mayUseAlbum())) return
  let saved = 0
  for (const [index, picture] of pictures.entries()) {
    const close = showLoading(`下载中(${index + 1}/${pictures.length})`)
    if (await saveToAlbum(picture)) saved++
    close()
  }
  const lost = pictures.length - saved
  if (lost) return showNone(saved ? `${lost}张图片保存失败` : '保存失败')
  await ask(`${savedText}，快去分享到您的朋友圈吧`, { title: '保存成功', cancel: '' })
}

/**
 * Downloads the whole video before writing it to the album, so the two failures get different
 * messages.
 */
export async function saveVideo(address: string) {
  if (!(await mayUseAlbum('视频'))) return
  const close = showLoading('下载中')
  const video = await downloadFile(address)
  // Closed before the result is looked at, so that the loading sign goes away after a failed
  // download as well.
  close()
  if (!video) return showNone('视频下载失败，请稍后重试')
  showNone((await writeToAlbum(video)) ? '保存成功，请到微信中转发' : '保存失败，请开启存储权限')
}
