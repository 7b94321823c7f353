/** Bytes as the settings page shows them: "1.5KB", cut to two decimals. */
export function sizeText(bytes: number): string {
  if (bytes < 1024) return `${bytes}B`
  const [size, unit] = bytes < 1024 ** 2 ? [bytes / 1024, 'KB'] : [bytes / 1024 ** 2, 'M']
  return Math.floor(size * 100) / 100 + unit
}
