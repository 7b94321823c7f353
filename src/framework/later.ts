// Parts of a page whose code comes when they are first shown.
import { defineAsyncComponent, h, ref, type Component } from 'vue'
import StateNote from './StateNote.vue'
import { newVersion, serverVersion } from './views'

/** In place of a part whose code doesn't come stands why, with a button. An `ornament` just stays away. */
export function later<C extends Component>(load: () => Promise<{ default: C }>, { ornament = false } = {}) {
  const failure = ref('')
  let again = () => {}
  const Note = () => failure.value && h(StateNote, { state: 'failed', text: failure.value, onAgain: again })
  return defineAsyncComponent({
    loader: async () => (await load()).default,
    delay: 0,
    loadingComponent: Note,
    async onError(error, retry, _giveUp, attempts) {
      console.error(error)
      if (ornament) return
      const version = await serverVersion()
      if (attempts > 1 && version !== 'unreachable') return location.reload()
      failure.value = version === 'newer' ? newVersion : '网络不给力，内容没有加载出来'
      again = () => {
        failure.value = ''
        retry()
      }
    },
  })
}
