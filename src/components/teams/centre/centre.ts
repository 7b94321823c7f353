// What the two member centres share: their sections as data, their figures, and the store-manager card.
import { reactive, ref, shallowRef, type Component } from 'vue'
import AddressIcon from '~icons/ri/map-pin-line'
import InviteIcon from '~icons/ri/user-add-line'
import type { InvitationKind } from '@/api/invitations'
import type { CentreBefore, CentreFigures } from '@/api/memberCentres'
import { joinQqGroup } from '@/components/selling/qqGroup'
import { openPage } from '@/framework/navigation'
import { onShow } from '@/framework/page'
import { schemeName } from '@/rules/member'
import { answerOf, type Reply, type Settled } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

export type CentreEntry = [text: string, icon: Component, open: () => unknown, count?: number]
export type CentreLink = [title: string, text: string, open: () => unknown, mark?: string]

type Section =
  | { title?: string; entries: CentreEntry[]; bright?: boolean }
  | { balances: [text: string, amount: number | undefined, open: () => unknown][] }
  | { links: CentreLink[] }

export interface CentreContent {
  level: string
  grade: number
  openProfile: () => unknown
  /** `type` of the merchant centre, by which it finds the way back. */
  merchantMode: CentreBefore
  secondButton: [text: string, open: () => unknown]
  offer: { title: string; text: string; button: string }
  /** `id` of the invitation page. */
  invitation: InvitationKind
  claimedText: string
  /** False for a section that this member doesn't get. */
  sections: (Section | false)[]
}

export interface Figures<Data = Partial<CentreFigures>> {
  data: Data | undefined
  failed: boolean
  reload: () => Promise<void>
}

/** Reads the user record and the figures at each show; what is known stays until the reply is there. */
export function useCentreFigures<R extends Reply>(read: () => Promise<Settled<R>>): Figures<R> {
  const data = shallowRef<R>()
  const failed = ref(false)
  let turn = 0

  async function reload() {
    if (!session.signedIn) return
    const mine = ++turn
    const [reply] = await Promise.all([read(), session.refresh()])
    if (mine !== turn) return
    const record = answerOf(reply)
    failed.value = !record
    data.value = record ?? data.value
  }

  onShow(reload)
  return reactive({ data, failed, reload }) as Figures<R>
}

/** For a tap whose target depends on figures that haven't arrived. */
export const awaitFigures = () => showNone('数据还没有加载出来，请稍后再试')

/** "柚商代理(绿色套餐)"; `outsider` names those who are not in the scheme. */
export function levelText(figures: Partial<CentreFigures> = {}, outsider: string): string {
  const name = schemeName(figures) || outsider
  return figures.LevelName ? `${name}(${figures.LevelName})` : name
}

export const openInvitation = (id: InvitationKind) => openPage('pagesMember/member/invite', { id })

export const addressEntry: CentreEntry = ['收货地址', AddressIcon, () => openPage('pagesMember/address/list')]
export const inviteEntry = (id: InvitationKind): CentreEntry => [
  '邀请好友',
  InviteIcon,
  () => openInvitation(id),
]
export const qqGroupLink = (key: () => string | null | undefined): CentreLink => [
  '添加QQ群',
  '加入店长群 提升赚钱能力',
  () => joinQqGroup(key() ?? ''),
  '直',
]
