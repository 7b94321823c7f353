// Draws a town for the map: the same spot always looks the same.

const block = 62
const names = ['人民路', '湖滨路', '中山路', '建设路', '梁溪路', '学前街', '解放路', '青石路']

/** A number from 0 to 1 that belongs to a block. */
function chance(column: number, row: number): number {
  const mixed = Math.imul(column, 374761393) + Math.imul(row, 668265263)
  return (Math.imul(mixed ^ (mixed >>> 13), 1274126177) >>> 0) / 2 ** 32
}

const ground = (column: number, row: number) => {
  const lake = chance(Math.floor(column / 4), Math.floor(row / 3))
  if (lake < 0.08) return '#b5dcf2'
  const here = chance(column, row)
  return here < 0.12 ? '#cdeac0' : here < 0.6 ? '#efeae0' : '#f3efe6'
}

const isMain = (line: number) => line % 4 === 0

/** `left`, `top`: the corner's position in the world, in px. */
export function drawStreets(
  brush: CanvasRenderingContext2D,
  width: number,
  height: number,
  left: number,
  top: number,
): void {
  const columns = range(left, width)
  const rows = range(top, height)
  for (const column of columns) {
    for (const row of rows) {
      brush.fillStyle = ground(column, row)
      brush.fillRect(column * block - left, row * block - top, block + 1, block + 1)
    }
  }
  for (const main of [false, true]) {
    brush.fillStyle = main ? '#ffe9b8' : '#fff'
    const size = main ? 9 : 4
    for (const column of columns) {
      if (isMain(column) === main) brush.fillRect(column * block - left - size / 2, 0, size, height)
    }
    for (const row of rows) {
      if (isMain(row) === main) brush.fillRect(0, row * block - top - size / 2, width, size)
    }
  }
  brush.font = '10px system-ui, sans-serif'
  brush.fillStyle = '#9a8a6a'
  brush.textAlign = 'center'
  brush.textBaseline = 'middle'
  for (const row of rows.filter(isMain)) {
    const name = names[Math.abs(row / 4) % names.length]!
    for (const column of columns.filter(isMain)) {
      brush.fillText(name, (column + 2) * block - left, row * block - top)
    }
  }
}

/** The blocks that a side of the map touches. */
function range(start: number, length: number): number[] {
  const first = Math.floor(start / block) - 4
  return Array.from({ length: Math.ceil(length / block) + 6 }, (_, index) => first + index)
}
