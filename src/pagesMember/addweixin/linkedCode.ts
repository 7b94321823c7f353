import { isLinkAt } from '@/rules/invitationLinks'
import { config } from '@/utils/config'

const knownHosts = [config.WorkWebHost, config.MainBucketHost, config.StoreBucketHost]

/**
 * The code that `url` names. Anybody can write a link: there only WeChat Work's codes and the platform's pictures count.
 * `own`: one of the app's pages names it.
 */
export const linkedCode = (url = '', own?: string) =>
  own || knownHosts.some((host) => isLinkAt(url, host)) ? url : undefined
