// What the panels and actions of the welfare zone work with.
import type { CommonPanel, TaskPage } from '@/components/tasks/taskSheet'

export type WelfarePanel = CommonPanel | 'topUps' | 'meituan' | 'eleme'
export type WelfareZone = TaskPage<WelfarePanel>
