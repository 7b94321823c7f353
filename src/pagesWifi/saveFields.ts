// Saving a part of a WiFi code's record.
import type { Takes } from '@/api'
import { announceSettings } from '@/components/codes/codeRecord'
import { submit } from '@/utils/httpClient'

/** True when saved; the pages that hold the record get the new fields. */
export async function saveFields(
  ...[path, fields]:
    ['WiFi/EditBanner', Takes<'WiFi/EditBanner'>] | ['WiFi/SettingInfo', Takes<'WiFi/SettingInfo'>]
): Promise<boolean> {
  const saved = await submit(path, fields, { loading: '正在保存', refused: '更新失败' })
  if (saved) announceSettings(fields)
  return !!saved
}
