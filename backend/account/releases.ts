// The app's newest release and the splash advertisement.
import { pictureAd, UpdateSource, UpgradeType } from '@/api/releases'
import { open, type Topic } from '../core/topic'
import { dayOf, halfDay } from '../tasks/dayRecords'

export const releases: Topic = {
  endpoints: {
    'Public/UserInfo/GetUpdateCode': open((db, user) => {
      // The endpoint is open, so there may be no user. day is then undefined, and both IsRenwu and
      // IsMyFriend come out false.
      const day = user && dayOf(db, user)
      // Has to agree with VersionName below: 1200 goes with 1.2.0, and 1131 with 1.1.31. Change
      // both together.
      const code = db.newRelease ? 1200 : 1131
      return {
        VersionCode: code,
        IosCode: code,
        VersionName: db.newRelease ? '1.2.0' : '1.1.31',
        NewFeature: '1. 首页打开更快\n2. 修复已知问题',
        ApkUrl: `${db.host}services/youzhan.apk`,
        IosUrl: 'https://store.example/youzhan',
        IosVCode: UpdateSource.download,
        UpgradeType: UpgradeType.optional,
        IsAd: db.splash,
        AdType: pictureAd,
        AdSCUrl: '/pictures/splash/今日推荐.svg',
        Adurl: '/pagesOrder/goods/goods?id=47',
        IsRenwu: !!day && day.clockIns[halfDay(db)] >= 5,
        IsMyFriend: !!day?.IsMyFriend,
      }
    }),
  },
}
