// Draws a chosen picture anew: upright, in the size that is asked for, and without what the camera wrote into the file,
// such as the place.

interface Size {
  width: number
  height: number
}

interface Drawing {
  sizeOf: (picture: Size) => Size
  type: string
  /** From 0 to 100. */
  quality: number
}

/** Drawn here already: once more would only cost sharpness. */
const clean = new WeakSet<Blob>()

async function decoded(file: Blob): Promise<HTMLImageElement> {
  const picture = new Image()
  picture.src = URL.createObjectURL(file)
  await picture.decode().finally(() => URL.revokeObjectURL(picture.src))
  return picture
}

/** The middle of the picture, as large as fits into the asked size. */
async function draw(file: Blob, { sizeOf, type, quality }: Drawing): Promise<Blob | undefined> {
  const picture = await decoded(file)
  const { naturalWidth, naturalHeight } = picture
  const { width, height } = sizeOf({ width: naturalWidth, height: naturalHeight })
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const brush = canvas.getContext('2d')
  if (!brush) return undefined
  if (type === 'image/jpeg') {
    brush.fillStyle = '#fff'
    brush.fillRect(0, 0, width, height)
  }
  brush.imageSmoothingQuality = 'high'
  const scale = Math.max(width / naturalWidth, height / naturalHeight)
  const drawn = { width: naturalWidth * scale, height: naturalHeight * scale }
  brush.drawImage(picture, (width - drawn.width) / 2, (height - drawn.height) / 2, drawn.width, drawn.height)
  const made = await new Promise<Blob | null>((done) => canvas.toBlob(done, type, quality / 100))
  canvas.width = 0 // iOS has little memory for canvases, and is slow to free it
  return made ?? undefined
}

/** One at a time: several photos at once are too much for a phone's memory. */
let last: Promise<Blob | undefined> = Promise.resolve(undefined)
const drawInTurn = (file: Blob, drawing: Drawing) =>
  (last = last.then(() => draw(file, drawing)).catch(() => undefined))

const upTo =
  (longest: number) =>
  ({ width, height }: Size): Size => {
    const scale = Math.min(1, longest / Math.max(width, height))
    return { width: Math.ceil(width * scale), height: Math.ceil(height * scale) }
  }

/** The whole picture, its longer side within `longest` pixels; `undefined` for a file that the browser can't draw. */
export const redraw = (
  file: Blob,
  { longest, ...form }: Omit<Drawing, 'sizeOf'> & { longest: number },
): Promise<Blob | undefined> => drawInTurn(file, { sizeOf: upTo(longest), ...form })

/** iOS draws nothing on a canvas with more pixels than this squared. */
const largest = 4096

/** The picture as strangers may have it; `undefined` for a file that the browser can't draw. */
export async function photoWithoutPlace(file: Blob): Promise<Blob | undefined> {
  // Drawn, a moving picture would stand still. Cameras make none.
  if (clean.has(file) || file.type === 'image/gif') return file
  const type = file.type === 'image/png' ? file.type : 'image/jpeg'
  return redraw(file, { longest: largest, type, quality: 90 })
}

/** Cut from the middle to exactly this size; a file that the browser can't draw stays as it is. */
export async function cropPicture(
  file: File,
  { quality = 90, ...size }: Size & { quality?: number },
): Promise<File> {
  const cut = await drawInTurn(file, { sizeOf: () => size, type: 'image/jpeg', quality })
  if (!cut) return file
  const named = new File([cut], file.name.replace(/\.\w+$/, '') + '.jpg', { type: cut.type })
  clean.add(named)
  return named
}
