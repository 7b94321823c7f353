// Cuts a picture to the size that a page asks for.

interface Crop {
  width: number
  height: number
  quality?: number
}

/** The middle of the picture, as large as fits; a file that the browser can't draw stays as it is. */
export async function cropPicture(file: File, { width, height, quality = 90 }: Crop): Promise<File> {
  const picture = await createImageBitmap(file).catch(() => undefined)
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const brush = canvas.getContext('2d')
  if (!picture || !brush) return file
  const scale = Math.max(width / picture.width, height / picture.height)
  const drawn = { width: picture.width * scale, height: picture.height * scale }
  brush.fillStyle = '#fff'
  brush.fillRect(0, 0, width, height)
  brush.imageSmoothingQuality = 'high'
  brush.drawImage(picture, (width - drawn.width) / 2, (height - drawn.height) / 2, drawn.width, drawn.height)
  const cut = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/jpeg', quality / 100))
  return cut ? new File([cut], file.name.replace(/\.\w+$/, '') + '.jpg', { type: cut.type }) : file
}
