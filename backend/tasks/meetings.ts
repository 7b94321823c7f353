// The online meeting, and a user's contact link and group in WeChat Work.
import { refuse, type Topic } from '../core/topic'

const tables = () => ({
  meeting: { MeetId: '', Meetingid: '', Meetinglink: '' },
  /** Who has entered the meeting, and who has opened a WeChat Work group. */
  attendees: [] as number[],
  workGroupOwners: [] as number[],
})

declare module '../core/db' {
  interface Db extends ReturnType<typeof tables> {}
}

export const meetings: Topic = {
  tables,
  endpoints: {
    'Awork/CreateMeeting': (db, user) => {
      if (!user.IsAdmin) refuse('只有管理员可以创建会议')
      const MeetId = String(db.now()).slice(-9)
      db.meeting = {
        MeetId,
        Meetingid: `meeting-${MeetId}`,
        Meetinglink: `wemeet://page/inmeeting?meeting_code=${MeetId}`,
      }
      db.attendees = []
    },

    'Awork/ComeinMeeting': (db, { Id }) => {
      if (!db.attendees.includes(Id)) db.attendees.push(Id)
      return {}
    },

    'Awork/AddContactWay': (db, user) => ({
      openlink: `${db.host}#/pagesMember/addweixin/addweixin?id=${user.Id}`,
    }),

    'Awork/AddJoinway': (db, { Id }) => {
      if (db.workGroupOwners.includes(Id)) refuse('您已经开通企业微信群')
      db.workGroupOwners.push(Id)
    },
  },
}
