// Entering the online meeting, in WeChat Work or in the meeting app.
import type { Meeting } from '@/api/tasks'
import { isInstalled, startMeeting, openLink } from '@/phone/apps'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { postUrl } from '@/utils/httpClient'
import { fz } from '@/utils/clipboard'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

/** Resolves with the failure that the user should read. */
async function enter({ MeetId, Meetingid, Meetinglink }: Partial<Meeting>): Promise<string | undefined> {
  if (globalData.hostName === 'wxwork') return startMeeting(Meetingid ?? '', Meetinglink ?? '')
  const installed = await isInstalled('meeting')
  if (MeetId && (installed || globalData.isIOS))
    await fz(`腾讯会议号码#：${MeetId}`, '打开腾讯会议进入会议室')
  if (installed) return startMeeting(MeetId ?? '', Meetinglink ?? '')
  return openLink(globalData.isIOS ? config.MeetingAppStoreLink : config.MeetingAppMarketLink)
}

export const openMeeting = async (meeting: Partial<Meeting>) => showNone(await enter(meeting), 8000)

/** The server is notified whether or not the meeting opens. */
export async function joinMeeting(meeting: Partial<Meeting>): Promise<void> {
  void postUrl('Awork/ComeinMeeting', { Id: session.user.Id })
  await openMeeting(meeting)
}
