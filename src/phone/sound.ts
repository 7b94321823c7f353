// One player for the app's clips; the latest call wins.
import { service } from './standIn'

let player: HTMLAudioElement | undefined
/** Ends the clip that is playing; false: it was not heard to its end. */
let end = (_heard: boolean) => {}

function playClip(clip: string): Promise<boolean> {
  return new Promise((resolve) => {
    end = resolve
    player ??= new Audio()
    player.onended = () => resolve(true)
    player.onerror = () => resolve(false)
    player.src = clip
    // Browsers stay silent until the user has tapped the page.
    player.play().catch(() => resolve(false))
  })
}

/** True when played to the end. */
export const playSound = service(
  'playSound',
  async (clips: string | string[]): Promise<boolean> => {
    end(false)
    for (const clip of [clips].flat()) if (!(await playClip(clip))) return false
    return true
  },
  false,
)
