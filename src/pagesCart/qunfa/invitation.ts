// Reading an invitation that was copied from the meeting app.

type Invitation = Record<'title' | 'meettime' | 'meetnum' | 'meeturl', string>

export const noInvitation: Invitation = { title: '', meettime: '', meetnum: '', meeturl: '' }

const fields = new Map<string, keyof Invitation>([
  ['会议主题', 'title'],
  ['会议时间', 'meettime'],
  ['#腾讯会议', 'meetnum'],
])

/** A field that the text doesn't give keeps its `earlier` value. */
export function readInvitation(text: string, earlier = noInvitation): Invitation {
  const invitation = { ...earlier }
  for (const line of text.split('\n')) {
    const [name = '', value] = line.split('：').map((part) => part.trim())
    const field = fields.get(name)
    if (field && value !== undefined) invitation[field] = value
    invitation.meeturl = /https:\/\/[^\s：]+/.exec(line)?.[0] ?? invitation.meeturl
  }
  return invitation
}
