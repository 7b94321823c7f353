// Pickup slots are named by their distance from today, also on a page that stays open overnight.
import { ref } from 'vue'
import { every } from '@/framework/page'
import { day } from '@/rules/dates'
import { serverNow } from '@/utils/httpClient'

/** "2026-05-01" */
export function useToday() {
  const today = ref(day(serverNow()))
  every(1000, () => (today.value = day(serverNow())))
  return today
}
