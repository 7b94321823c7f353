// The server's poster backgrounds, each with the member's code drawn into it.
import { computed, reactive, ref, watch } from 'vue'
import type { Takes } from '@/api'
import { CodeLife } from '@/api/invitations'
import { useLoad } from '@/components/base/load'
import { drawPoster } from '@/components/device/poster'
import {
  drawPersonalCode,
  posterOutput,
  personalPosterSize,
  savePoster,
} from '@/components/teams/personalCode'
import { onClose } from '@/framework/page'
import { codeExpiry } from '@/rules/invitationLinks'
import { postUrl, submit } from '@/utils/httpClient'
import { session } from '@/utils/session'

/**
 * Measured on the poster, the code covers x 257 to 507 and y 900 to 1150. Keep it square: the code
 * is drawn from the width alone.
 */
const codeBox = { x: 257, y: 900, width: 250, height: 250 }

/**
 * Loads the backgrounds, draws the code into each as soon as they arrive, and hands out what the
 * page shows and saves. `load`, `expiry` and `finished` are shared by the functions below; the
 * blobs for saving stay in `drawing`.
 */
export function usePosters(request: Takes<'Public/UserInfo/GetInvite'>, pageLink: string) {
  const load = useLoad(
    () => postUrl('Public/UserInfo/GetInvite', request),
    ({ iswx, Invite, Invite1, Invite2, Invite3 }) => {
      // Missing pictures are dropped and the rest move up: ['a', '', 'c', ''] becomes ['a', 'c'].
      // All later indexes refer to this shortened list.
      const backgrounds = [Invite, Invite1, Invite2, Invite3].flatMap((picture) => picture || [])
      return backgrounds.length ? { official: !!iswx, backgrounds } : undefined
    },
  )
  /** The last day of a temporary code of the official account. */
  const expiry = ref('')
  /** Object URLs of the finished posters. */
  const finished = reactive<string[]>([])
  // An object URL keeps its picture in memory until it is revoked, so they are released with the
  // page.
  onClose(() => finished.forEach((address) => URL.revokeObjectURL(address)))

  async function officialCode() {
    const { Id, IsJoin } = session.user
    const IsType = IsJoin ? CodeLife.permanent : CodeLife.temporary
    const reply = await submit('WeChatWeb/GetQrcode', { Type: 'register', IsType, Shareid: Id })
    // A permanent code has no last day, so `expiry` stays empty and saving shows no warning.
    if (reply?.CreatTime && !IsJoin) expiry.value = codeExpiry(reply.CreatTime)
    return reply?.Url
  }

  async function drawAll(): Promise<(Blob | undefined)[]> {
    if (!load.data) return []
    const { official, backgrounds } = load.data
    const text = official ? await officialCode() : pageLink
    // Without a code no poster is drawn at all. The empty list makes `save` try once more.
    if (!text) return []
    const code = await drawPersonalCode(text, codeBox.width)
    return Promise.all(
      backgrounds.map(async (picture, index) => {
        // Drawn in this order: the background fills the poster, and the code has to come after it
        // to stay visible.
        const steps = [
          { picture, x: 0, y: 0, ...personalPosterSize, cover: true },
          { picture: code, ...codeBox },
        ]
        const file = await drawPoster(
          personalPosterSize.width,
          personalPosterSize.height,
          steps,
          posterOutput,
        )
        // A redraw keeps the URL that is already on show. With `??=` no second URL is created, so
        // none is left unrevoked.
        if (file) finished[index] ??= URL.createObjectURL(file)
        return file
      }),
    )
  }

  // Starts as an empty result, so `save` can await it even before the backgrounds have arrived.
  let drawing: ReturnType<typeof drawAll> = Promise.resolve([])
  // A failure becomes an empty list, so awaiting `drawing` does not throw and each index simply
  // reads as undefined.
  const draw = () => (drawing = drawAll().catch(() => []))
  watch(() => load.data, draw)

  /** A poster that has failed is drawn once more. */
  const save = (index: number) =>
    savePoster(
      async () => (await drawing)[index] ?? (await draw())[index],
      () => (expiry.value ? `邀请码有效期到：${expiry.value},请注意过期后重新获取！` : undefined),
    )

  // Shows the plain background until its finished poster is there, one by one.
  const pictures = computed(
    () => load.data?.backgrounds.map((plain, index) => finished[index] ?? plain) ?? [],
  )

  return reactive({ load, pictures, expiry, save })
}
