// What a tap on a task slot does.
import { onMounted } from 'vue'
import { PendingTask } from '@/api/pendingTask'
import { showClockInPacket, showSignInPacket } from '@/components/tasks/wonPackets'
import { clockIn, sendRedPacket, signIn } from '@/components/tasks/dailyTasks'
import type { TaskState } from '@/components/tasks/taskRecord'
import { openDialog } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { noMultipleClicks } from '@/framework/page'
import { playSound } from '@/phone/sound'
import { adReady, watchVideo } from '@/phone/video'
import { hourOf, secondsSince } from '@/rules/calendar'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { serverNow } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { showOffer } from './offers'
import { programs } from './programs'
import { detour, receivedCue, type TaskSlot } from './slots'

/**
 * Loaded only when the dialog is first needed.
 */
const videoOffer = () => import('./VideoOffer.vue')
const hour = () => hourOf(serverNow())
/**
 * Seconds that must lie between two videos.
 */
const videoGap = 6

/** True if another page left this task; it is then no longer pending. */
function takePending(task: number): boolean {
  // Tests and clears in one go, so a second caller can't act on the same task again.
  if (globalData.pendingTask !== task) return false
  globalData.pendingTask = PendingTask.none
  return true
}

/**
 * Must be called during a component's setup, because it registers `onMounted`. The returned
 * handler and the mounted hook share `opentap`, which stays undefined until a video slot is
 * tapped.
 */
export function useSlots(tasks: TaskState) {
  /** The slot whose video was last offered. */
  let opentap: number | undefined

  /** False, after a toast, while the last video is too recent. */
  function mayOpen(): boolean {
    const passed = secondsSince(globalData.lastVideo, Date.now())
    // With 2 seconds passed, the toast asks for 4 more. Zero or a negative span, as after the
    // clock was set back, doesn't block, and neither does a slot whose detour plays no video.
    if (passed <= 0 || passed >= videoGap || detour(opentap, tasks.record, hour())) return true
    showNone(`请等${videoGap - passed}秒再领取`)
    return false
  }

  async function playVideo() {
    if (!(await tasks.ready())) return
    // Worked out again after `ready`, since the record or the hour may have changed since the tap.
    const instead = detour(opentap, tasks.record, hour())
    if (!instead) return watchForPoints()
    // The result is ignored: this only keeps a detour from leaving the task pending.
    takePending(PendingTask.clockIn)
    if (instead === 'program') await programs.own(PendingTask.clockIn, tasks)
    else if (instead === 'feed') openPage('pagesCart/adpage/adpage')
    else {
      void playSound(instead.cue)
      showNone(instead.text)
    }
  }

  async function watchForPoints() {
    // Kept because `tasks.record` changes along the way: the cue and the packet need the state
    // before the credit as well.
    const before = tasks.record
    // Reads the log only when called, so it appends to the current one: "0,1" becomes "0,1,4" for
    // slot 4.
    const markTaken = () => tasks.patch({ LingquLog: `${tasks.record.LingquLog ?? ''},${opentap}` })
    const credited = await clockIn(tasks, { Complete: opentap, onUsedUp: markTaken })
    if (!credited) return
    markTaken()
    void sendRedPacket(credited, before.BossGroupId)
    // A clock-in that another page asked for ends here, credited and marked but without cue and
    // packet.
    if (takePending(PendingTask.clockIn)) return
    void playSound(receivedCue(before, hour()))
    await showClockInPacket(credited, before, tasks.record)
  }

  async function signInfo() {
    // The slot's own log has said that the sign-in is still open.
    if (!(await signIn(tasks, { Type: 1, signed: false })) || takePending(PendingTask.signIn)) return
    await showSignInPacket(tasks.record)
  }

  onMounted(async () => {
    // `adReady` comes first, so that the task stays pending if no ad can be had.
    if ((await adReady(config.adReward)) && takePending(PendingTask.clockIn)) await playVideo()
  })

  return noMultipleClicks(async ({ number, step }: TaskSlot) => {
    if (step.does === 'signIn') return signInfo()
    if (step.does === 'program') return programs[step.program](step.isad, tasks)
    if (step.does === 'offer') return showOffer(step.offer, tasks.record, opentap)
    // Set before `mayOpen` and `playVideo`, which both read it. Other steps leave it alone, so an
    // offer still gets the last video's slot.
    opentap = number
    // Where videos are missing, the gap is checked right here; otherwise the dialog gets `mayOpen`
    // to check it itself.
    const goesOn = watchVideo.missing ? mayOpen() : await openDialog(videoOffer, { tasks, mayOpen })
    if (goesOn) await playVideo()
  })
}
