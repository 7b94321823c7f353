// The search history of this device, newest first.
import { ref } from 'vue'
import { ask } from '@/framework/ask'
import { readStore, removeStore, writeStore } from '@/framework/store'
import { showNone } from '@/framework/toast'

/** The storage keys of the goods history and the store history. */
export type HistoryKey = 'searchList' | 'searchstroeList'

const most = 10

export function useSearchHistory(key: HistoryKey) {
  const kept = readStore(key)
  const texts = ref(Array.isArray(kept) ? kept : [])

  /** A text that is already in the history does not move. */
  function remember(text: string) {
    if (!texts.value.includes(text)) texts.value = [text, ...texts.value].slice(0, most)
    writeStore(key, texts.value)
  }

  async function deleteSearch() {
    if (!(await ask('确定要清空搜索记录吗', { title: '提示' }))) return
    removeStore(key)
    texts.value = []
  }

  return { texts, remember, deleteSearch }
}

/** Shows a toast and returns false for a text that begins with a blank. */
export function isClean(text: string): boolean {
  const clean = !/^\s/.test(text)
  if (!clean) showNone('输入内容带有非法字符，请重新输入', 1000)
  return clean
}
