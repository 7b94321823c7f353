// Looking for a newer release, and the download that goes on when its dialog is closed.
import { reactive } from 'vue'
import { appReleases, UpgradeType, type Release } from '@/api/releases'
import { ask } from '@/framework/ask'
import { showLoading, showNone } from '@/framework/toast'
import { openLink } from '@/phone/apps'
import { installUpdate, readDevice, restartApp } from '@/phone/device'
import { downloadFile } from '@/phone/files'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { answerOf, postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

/** The progress of the download. */
export const update = reactive({
  state: 'offered' as 'offered' | 'downloading' | 'downloaded' | 'installing' | 'installed',
  written: 0,
  expected: 0,
})

let file: Blob | undefined
let stop: AbortController | undefined

/** The server's record of the newest release, and whether it is newer than this one. */
export async function findRelease(): Promise<{ release: Release; newer: boolean } | undefined> {
  const { versionCode } = await readDevice()
  const request = { Type: appReleases, UserId: session.user.Id, Versioncode: versionCode } as const
  const reply = answerOf(await postUrl('Public/UserInfo/GetUpdateCode', request))
  if (!reply) return undefined
  const release: Release = {
    // Some servers write the numbers as text.
    VersionCode: Number(reply.VersionCode),
    IosCode: Number(reply.IosCode),
    UpgradeType: Number(reply.UpgradeType),
    IosVCode: Number(reply.IosVCode),
    VersionName: reply.VersionName ?? '',
    NewFeature: reply.NewFeature ?? '',
    ApkUrl: reply.ApkUrl ?? '',
    IosUrl: reply.IosUrl ?? '',
    IsAd: !!reply.IsAd,
  }
  return { release, newer: (globalData.isIOS ? release.IosCode : release.VersionCode) > versionCode }
}

/** Only over a safe connection, or from the app's own server: what arrives is installed. */
const isSafe = (url: string) => /^https:\/\//i.test(url) || url.startsWith(`${location.origin}/`)

export async function downloadPackage(release: Release): Promise<void> {
  if (update.state === 'downloading') return
  if (!isSafe(release.ApkUrl)) return showNone('下载地址不安全，已停止更新')
  Object.assign(update, { state: 'downloading', written: 0, expected: 0 })
  stop = new AbortController()
  const progress = (written: number, expected: number) => Object.assign(update, { written, expected })
  file = await downloadFile(release.ApkUrl, progress, stop.signal)
  stop = undefined
  Object.assign(update, { state: file ? 'downloaded' : 'offered', written: 0, expected: 0 })
  if (file) await installPackage(release.UpgradeType === UpgradeType.mandatory)
}

export const cancelDownload = () => stop?.abort()

export async function installPackage(mandatory: boolean): Promise<void> {
  if (!file || update.state !== 'downloaded') return
  update.state = 'installing'
  const failure = await installUpdate(file)
  if (failure !== undefined) {
    // A damaged package must not be offered again.
    file = undefined
    update.state = 'offered'
    await ask(failure || '安装包无法安装', { title: '更新失败，请重新下载', cancel: '' })
    return
  }
  update.state = 'installed'
  if (!mandatory) return
  const close = showLoading('安装成功，正在重启……')
  setTimeout(() => {
    close()
    restartApp()
  }, 1000)
}

/** The phone maker's own market where it has one that opens, else a general one. */
export async function openAppMarket(): Promise<void> {
  const { brand, packageName } = await readDevice()
  const known = ['xiaomi', 'huawei', 'vivo', 'oppo'].includes(brand.toLowerCase())
  const failure = known ? await openLink(`market://details?id=${packageName}`) : ''
  if (failure !== undefined) await openLink(`${config.AppMarketWebUrl}?pkgname=${packageName}`)
}
