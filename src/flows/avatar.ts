// The signed-in user's picture, and how it is changed.
import { computed, ref } from 'vue'
import { noMultipleClicks } from '@/framework/page'
import { chooseFiles } from '@/phone/camera'
import { showNone } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { allowed } from './permission'
import { saveProfile } from './profile'
import { uploadQiniu } from './uploadImage'

const size = { width: 400, height: 400, quality: 100 }

/** `why` tells the user what camera and album are needed for, `settings` is the button to allow them later. */
export function useAvatar(why: string, settings: string) {
  const chosen = ref('')

  const change = noMultipleClicks(async () => {
    if (!(await allowed('camera', why, { settings }))) return
    const [file] = await chooseFiles({ crop: size })
    if (!file) return
    chosen.value = URL.createObjectURL(file)
    const url = await uploadQiniu(file, 'wx/toux')
    if (url && (await saveProfile(1, url))) showNone('头像更新成功')
    URL.revokeObjectURL(chosen.value)
    chosen.value = ''
  })

  /** The chosen picture while it is under way; when that fails, the old one is back. */
  const shown = computed(() => chosen.value || session.user.Avatar)

  return { shown, change }
}
