// The signed-in user's picture, and how it is changed.
import { computed, ref } from 'vue'
import { ProfileItem } from '@/api/account'
import { noMultipleClicks } from '@/framework/page'
import { chooseFiles } from '@/phone/camera'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { allowed } from '@/components/device/permission'
import { saveProfile } from './profile'
import { uploadQiniu } from '@/components/forms/uploadImage'

const size = { width: 400, height: 400, quality: 100 }

/** `why` explains the camera permission; `settings` labels the button that opens the system's settings. */
export function useAvatar(why: string, settings: string) {
  const chosen = ref('')

  const change = noMultipleClicks(async () => {
    if (!(await allowed('camera', why, { settings }))) return
    const [file] = await chooseFiles({ crop: size })
    if (!file) return
    chosen.value = URL.createObjectURL(file)
    const url = await uploadQiniu(file, 'wx/toux')
    if (url && (await saveProfile(ProfileItem.avatar, url))) showNone('头像更新成功')
    URL.revokeObjectURL(chosen.value)
    chosen.value = ''
  })

  /** The chosen picture during its upload, else the stored one. */
  const shown = computed(() => chosen.value || session.user.Avatar)

  return { shown, change }
}
