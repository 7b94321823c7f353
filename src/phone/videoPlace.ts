// Takes out of a chosen video what the camera wrote into it, such as the place. Its frames stay as they are.

interface Box {
  type: string
  start: number
  size: number
}

/** The box that begins at `start`: its size, in 4 bytes or after the type in 8, then its type. 0 reaches to the end. */
function readBox(head: DataView, start: number, end: number): Box | undefined {
  if (head.byteLength < 8) return undefined
  const short = head.getUint32(0)
  const long = short === 1 && head.byteLength >= 16 ? Number(head.getBigUint64(8)) : short
  const size = long || end - start
  const type = String.fromCharCode(...[4, 5, 6, 7].map((at) => head.getUint8(at)))
  return size >= 8 && start + size <= end ? { type, start, size } : undefined
}

/** Notes become empty space of the same length, so that nothing else has to move. */
function emptyNotes(bytes: Uint8Array, from: number, to: number) {
  for (let at = from; at < to;) {
    const box = readBox(new DataView(bytes.buffer, at, Math.min(16, to - at)), at, to)
    if (!box) return
    const end = at + box.size
    if (box.type === 'trak') emptyNotes(bytes, at + 8, end)
    else if (box.type === 'udta' || box.type === 'meta') {
      bytes.set(new TextEncoder().encode('free'), at + 4)
      bytes.fill(0, at + 8, end)
    }
    at = end
  }
}

export async function videoWithoutPlace(file: Blob): Promise<Blob> {
  for (let at = 0; at < file.size;) {
    const head = new DataView(await file.slice(at, at + 16).arrayBuffer())
    const box = readBox(head, at, file.size)
    if (!box) return file
    const end = at + box.size
    if (box.type === 'moov') {
      const about = new Uint8Array(await file.slice(at, end).arrayBuffer())
      emptyNotes(about, 8, about.length)
      return new Blob([file.slice(0, at), about, file.slice(end)], { type: file.type })
    }
    at = end
  }
  return file
}
