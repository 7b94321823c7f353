import { isLinkAt } from '@/rules/invitationLinks'
import { config } from '@/utils/config'

/** The code that a link brings along. Anybody can write one: only codes of WeChat Work are shown. */
export const linkedCode = (url = '') => (isLinkAt(url, config.WorkWebHost) ? url : undefined)
