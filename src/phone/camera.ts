// Pictures and videos from the album or the camera, and into the album.
import { cropPicture } from './redraw'
import { afterTap, instead, service } from './standIn'

export interface FileWish {
  /** 1 by default. */
  count?: number
  from?: 'album' | 'both'
  video?: boolean
  /** Cut from the middle to exactly this size; `quality` from 0 to 100. */
  crop?: { width: number; height: number; quality?: number }
}

/** Resolves with an empty list when the user cancels. */
export const chooseFiles = service(
  'chooseFiles',
  async ({ count = 1, video, crop }: FileWish): Promise<File[]> => {
    if (!(await afterTap('相册', video ? '选择视频' : '选择照片'))) return []
    const files = (await openChooser(video ? 'video/*' : 'image/*', count > 1)).slice(0, count)
    return crop ? Promise.all(files.map((file) => cropPicture(file, crop))) : files
  },
  [],
)

function openChooser(accept: string, multiple: boolean): Promise<File[]> {
  const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple })
  input.hidden = true
  document.body.append(input)
  return new Promise<File[]>((resolve) => {
    input.onchange = () => resolve([...(input.files ?? [])])
    input.oncancel = () => resolve([])
    // Older browsers send no `cancel`: there the next touch of the page shows that the chooser has closed.
    addEventListener('pointerdown', () => resolve([...(input.files ?? [])]), { once: true })
    // `click` works only during the tap itself, `showPicker` for as long as `afterTap` says.
    if (input.showPicker) input.showPicker()
    else input.click()
  }).finally(() => input.remove())
}

async function download(file: Blob): Promise<boolean> {
  const ending = file.type.split('/')[1]?.replace('jpeg', 'jpg').replace(/\W.*/, '') || 'jpg'
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = file instanceof File ? file.name : `柚栈-${Date.now()}.${ending}`
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
  return true
}

/** True once saved; in a browser, among its downloads. */
export const writeToAlbum = service('writeToAlbum', __LOCAL__ ? download : instead('相册', download), false)
