/** For "load" events: Vant's viewer can't be told the pictures' names. */
export function namePicture({ target }: Event) {
  if (target instanceof HTMLImageElement) target.alt = '图片'
}
