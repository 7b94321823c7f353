// What the panels and actions of the welfare zone work with.
import type { CommonPanel, TaskPage } from '@/components/tasks/taskSheet'

export type PanelName = CommonPanel | 'topUps' | 'meituan' | 'eleme'
export type Zone = TaskPage<PanelName>
