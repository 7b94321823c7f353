// The registration keeps its photos on the device; the application uploads them when it is sent.
import type { Application } from '@/api/onboarding'
import { uploadQiniu } from '@/components/forms/uploadImage'
import { showLoading } from '@/framework/toast'
import { fileOf } from '../register/photos'

const photos = ['Identityimgj', 'Identityimgb', 'Bulicense', 'OpeningPermit'] as const

/** A photo that is still on this device. */
export const isLocal = (url: string): boolean => url.startsWith('data:')

/** False when one failed, which a toast has said. Those that arrived aren't sent again. */
export async function uploadPhotos(application: Application): Promise<boolean> {
  const local = photos.filter((name) => isLocal(application[name]))
  if (!local.length) return true
  const close = showLoading('正在上传')
  await Promise.all(
    local.map(async (name) => {
      const file = await fileOf(application[name])
      const url = file && (await uploadQiniu(file, 'cert'))
      if (url) application[name] = url
    }),
  )
  close()
  return !photos.some((name) => isLocal(application[name]))
}
