// The app's one table of settings. Ids and keys of outside services come from the build's environment;
// `.env.example` lists them.
import { connection } from './connection'

/** The local backend's other addresses; a real build names its own. */
const service = (name: string, given?: string) => given || `${location.origin}/services/${name}`

/** Hosts of the web app. */
const webHosts = String(import.meta.env.VITE_WEB_HOSTS || location.host).split(',')
/** Where links for others lead: in a phone shell the app runs at an address that only this phone knows. */
const webHome = webHosts.includes(location.host) ? `${location.origin}/` : `https://${webHosts[0]}/`

/** What new orders are signed with. Never logged. */
export const orderSecrets = {
  key: import.meta.env.VITE_ORDER_SIGN_KEY || (__LOCAL__ ? 'local-order-key' : ''),
  salt: import.meta.env.VITE_ORDER_SIGN_SALT || (__LOCAL__ ? 'local-order-salt' : ''),
}

export const config = {
  ...connection,
  // More names of the device store's keys.
  UserData: 'WXUSERDATA' as const,
  ImToken: 'YOZSTALLIM' as const,
  System: '1' as const,

  GAODE: import.meta.env.VITE_GAODE || '',
  LocationPickerKey: import.meta.env.VITE_LOCATION_PICKER_KEY || '',

  // Advertisements
  adReward: import.meta.env.VITE_AD_REWARD || '1000000001',
  MpadReward: import.meta.env.VITE_MPAD_REWARD || 'adunit-0000000000000001',
  adBannerSlot: import.meta.env.VITE_AD_BANNER || '1000000006',
  adInterstitialSlot: import.meta.env.VITE_AD_INTERSTITIAL || '1000000002',
  adContentFeedSlot: import.meta.env.VITE_AD_FEED || '1000000003',
  GradeModalAdSlot: import.meta.env.VITE_AD_GRADE || '1000000004',
  adUpgradeModalSlot: import.meta.env.VITE_AD_UPGRADE || '1000000005',

  // Mini programs and other apps
  MiniProgramOriginalId: import.meta.env.VITE_MINI_PROGRAM || 'gh_own',
  SiblingMiniProgramOriginalId: import.meta.env.VITE_SIBLING_PROGRAM || 'gh_sibling',
  ChatMiniProgramOriginalId: import.meta.env.VITE_CHAT_PROGRAM || 'gh_chat',
  MeituanMiniProgramOriginalId: import.meta.env.VITE_MEITUAN_PROGRAM || 'gh_meituan',
  ElemeMiniProgramOriginalId: import.meta.env.VITE_ELEME_PROGRAM || 'gh_eleme',
  AlipayMiniProgramAppId: import.meta.env.VITE_ALIPAY_PROGRAM || '2021000000000000',
  QQMiniProgramLink: import.meta.env.VITE_QQ_PROGRAM || 'https://m.q.qq.com/a/s/0',
  /** Followed by a group's key, it joins that group in QQ. */
  QqGroupJoinLink:
    import.meta.env.VITE_QQ_GROUP_LINK ||
    'mqqopensdkapi://bizAgent/qm/qr?url=http%3A%2F%2Fqm.qq.com%2Fcgi-bin%2Fqm%2Fqr%3Ffrom%3Dapp%26k%3D',
  /** The picture on the selling centre's notices. */
  CellNoticeIcon: import.meta.env.VITE_CELL_NOTICE_ICON || '/static/logo.png',
  // The platform's programs in the Douyin and the Baidu app; without one its tasks are closed.
  DouyinMiniAppId: import.meta.env.VITE_DOUYIN_PROGRAM || (__LOCAL__ ? 'tt0000000000000000' : ''),
  BaiduSmartAppKey: import.meta.env.VITE_BAIDU_PROGRAM || (__LOCAL__ ? 'youzhan' : ''),
  // On iOS, the links to the points page and the sign-in page of the Baidu program.
  BaiduPointsLink:
    import.meta.env.VITE_BAIDU_POINTS ||
    (__LOCAL__ ? 'baiduboxapp://swan/youzhan/pages/cps/index?butie=1&isad=1' : ''),
  BaiduSignInLink:
    import.meta.env.VITE_BAIDU_SIGN_IN ||
    (__LOCAL__ ? 'baiduboxapp://swan/youzhan/pages/cps/index?butie=1&isad=3' : ''),
  BaiduAppMarketLink: import.meta.env.VITE_BAIDU_MARKET || 'market://details?id=com.baidu.searchbox',
  AlipayAuthAppId: import.meta.env.VITE_ALIPAY_AUTH || '',
  WorkCorpId: import.meta.env.VITE_WORK_CORP || '',
  WorkAgentId: import.meta.env.VITE_WORK_AGENT || '',
  WorkAuthScheme: import.meta.env.VITE_WORK_SCHEME || '',
  DouyinLiteDownloadUrl: import.meta.env.VITE_DOUYIN_DOWNLOAD || 'https://www.douyin.com/',
  WorkDownloadUrl: import.meta.env.VITE_WORK_DOWNLOAD || 'https://work.weixin.qq.com/',
  /** The host of WeChat Work's contact and group links. */
  WorkWebHost: import.meta.env.VITE_WORK_WEB_HOST || 'work.weixin.qq.com',
  ChatAppId: import.meta.env.VITE_CHAT_APP || 'youzhan',

  // Customer service on WeChat, and the platform's people in the chat. Beside the local backend, contacts are
  // examples; users of a real platform never see one that isn't its own.
  KefuCorpId: import.meta.env.VITE_KEFU_CORP || (__LOCAL__ ? 'wwkefu' : ''),
  KefuUrl: import.meta.env.VITE_KEFU_URL || (__LOCAL__ ? 'https://kefu.example/app' : ''),
  MerchKefuUrl: import.meta.env.VITE_MERCH_KEFU_URL || (__LOCAL__ ? 'https://kefu.example/merch' : ''),
  HelpKefuUrl: import.meta.env.VITE_HELP_KEFU_URL || (__LOCAL__ ? 'https://kefu.example/help' : ''),
  /** Also the WeChat id of customer service. */
  ServicePhone: import.meta.env.VITE_SERVICE_PHONE || (__LOCAL__ ? '4000000000' : ''),
  ServiceImUserId: import.meta.env.VITE_SERVICE_IM || 'im1',
  FarmImUserId: import.meta.env.VITE_FARM_IM || 'im38615',

  // Partner offers. Never logged.
  PartnerApiKey: import.meta.env.VITE_PARTNER_API_KEY || '',
  PartnerPubId: import.meta.env.VITE_PARTNER_PUB_ID || '',

  // Plugins of the platform's mini program, by the pages that menus name
  TopUpPluginPage:
    import.meta.env.VITE_TOP_UP_PLUGIN || 'plugin-private://wx0000000000000001/pages/recharge/index',
  CityPluginPage: import.meta.env.VITE_CITY_PLUGIN || 'plugin-private://wx0000000000000002/pages/city/index',
  LifePluginPage: import.meta.env.VITE_LIFE_PLUGIN || 'plugin-private://wx0000000000000003/pages/index/index',
  LivePlayerPluginPage:
    import.meta.env.VITE_LIVE_PLUGIN || 'plugin-private://wx0000000000000005/pages/live-player-plugin',

  // Services beside the API
  UploadHost: service('upload', import.meta.env.VITE_UPLOAD_HOST),
  MainBucket: import.meta.env.VITE_MAIN_BUCKET || 'yoshop',
  StoreBucket: import.meta.env.VITE_STORE_BUCKET || 'yobshop',
  // Where the pictures of each bucket are read from.
  MainBucketHost: import.meta.env.VITE_MAIN_BUCKET_HOST || location.host,
  StoreBucketHost: import.meta.env.VITE_STORE_BUCKET_HOST || location.host,
  /** What the addresses of the platform's own pictures contain; others are not deleted from the object store. */
  WebHostMark:
    import.meta.env.VITE_WEB_HOST_MARK || import.meta.env.VITE_STORE_BUCKET_HOST || '/pictures/uploads/',
  OcrHost: service('ocr', import.meta.env.VITE_OCR_HOST),
  OcrGatewayHost: service('ocr-gateway', import.meta.env.VITE_OCR_GATEWAY_HOST),
  /** Where the step-by-step registration uploads its photos, and where it looks banks up. */
  FileServiceHost: service('files', import.meta.env.VITE_FILE_SERVICE_HOST),
  BankDirectoryHost: service('bank-directory', import.meta.env.VITE_BANK_DIRECTORY_HOST),
  CloseAccountUrl: service('close-account', import.meta.env.VITE_CLOSE_ACCOUNT_URL),

  /** Codes with a link there open in the app. */
  PlatformWebHosts: webHosts,
  WebHome: webHome,

  /** Where WeChat serves the articles of official accounts, and their voice recordings. */
  WeChatArticleHost:
    import.meta.env.VITE_WECHAT_ARTICLE_HOST || (__LOCAL__ ? service('wechat') : 'https://mp.weixin.qq.com'),
  WeChatVoiceHost:
    import.meta.env.VITE_WECHAT_VOICE_HOST || (__LOCAL__ ? service('wechat') : 'https://res.wx.qq.com'),
  /** The article that asks the user to follow the platform's official account. */
  SubscribeArticleUrl:
    import.meta.env.VITE_SUBSCRIBE_ARTICLE || (__LOCAL__ ? service('wechat/s/subscribe') : ''),

  /** The wholesale marketplace, where merchants order goods for their buyers. */
  MarketOfferHost: import.meta.env.VITE_MARKET_OFFER_HOST || 'https://detail.1688.com',

  /** The picture of a shared link to the app's download page. */
  InstallShareImage: import.meta.env.VITE_INSTALL_SHARE_IMAGE || '/static/netpic/share.png',

  /** The picture of an invitation to become a store manager. */
  ManagerInvitePicture: import.meta.env.VITE_MANAGER_INVITE_PICTURE || '/static/banner/shopshare.jpg',

  /** The picture of an invitation to the 柚商 scheme. */
  SchemeShareImage: import.meta.env.VITE_SCHEME_SHARE_IMAGE || '/static/banner/shopshare.jpg',

  /** The picture of a shared link to the welfare mall. */
  WelfareShareImage: import.meta.env.VITE_WELFARE_SHARE_IMAGE || '/static/netpic/share.png',

  /** The picture of a meeting's card in the chat. */
  MeetingCardPicture: import.meta.env.VITE_MEETING_PICTURE || '/static/logo.png',

  /** Banners of the team overviews; and of the tutor page: the meeting's, then five of the academy. */
  AcademyBanner: import.meta.env.VITE_ACADEMY_BANNER || '/static/team/academy.svg',
  MerchantBanner: import.meta.env.VITE_MERCHANT_BANNER || '/static/team/merchant.svg',
  TutorBanners: import.meta.env.VITE_TUTOR_BANNERS
    ? String(import.meta.env.VITE_TUTOR_BANNERS).split(',')
    : [1, 2, 3, 4, 5, 6].map((number) => `/static/team/tutor${number}.svg`),

  /** The parcel service: its hotline, if it has one of its own, and the picture of an invitation to it. */
  ParcelHotline:
    import.meta.env.VITE_PARCEL_HOTLINE ||
    import.meta.env.VITE_SERVICE_PHONE ||
    (__LOCAL__ ? '4000000000' : ''),
  ParcelShareImage: import.meta.env.VITE_PARCEL_SHARE_IMAGE || '/static/banner/kdshare.jpg',

  /** The official account's QR code; without it the help centre draws one of the page that asks to follow. */
  OfficialAccountQr: import.meta.env.VITE_OFFICIAL_ACCOUNT_QR || '',

  /** The farm: its shared links, its notices and its banners. */
  FarmShareImage: import.meta.env.VITE_FARM_SHARE_IMAGE || '/static/shop/eggs.jpg',
  FarmNoticeIcon: import.meta.env.VITE_FARM_NOTICE_ICON || '/static/home/farm.png',
  /** The folder with the banners market.svg, subscribe.svg, hen.svg, join.svg and service.svg. */
  FarmBanners: import.meta.env.VITE_FARM_BANNERS || '/static/farm/banners/',

  /** In place of a goods picture that can't be loaded. */
  MissingPicture: import.meta.env.VITE_MISSING_PICTURE || '/static/logo.png',

  /** Filing number of the site, and the public register that has it. */
  IcpNumber: import.meta.env.VITE_ICP || (__LOCAL__ ? '苏ICP备00000000号' : ''),
  FilingRegister: import.meta.env.VITE_FILING_REGISTER || 'https://beian.miit.gov.cn/',
  /** The app's pages in an Android app market and in the App Store. Invitations name the first one, too. */
  AppMarketLink: import.meta.env.VITE_APP_MARKET || (__LOCAL__ ? 'https://market.example/youzhan' : ''),
  AppStoreLink: import.meta.env.VITE_APP_STORE || (__LOCAL__ ? 'https://store.example/youzhan' : ''),
  /** The download page that invitations name. */
  AppDownloadLink: import.meta.env.VITE_APP_DOWNLOAD || `${webHome}#/pagesCell/index/down`,
  /** Pictures on its Android button, for users and for visitors; an icon without them. */
  DownloadAndroidImage: import.meta.env.VITE_DOWNLOAD_ANDROID_IMAGE || '',
  DownloadAndroidImageGuest: import.meta.env.VITE_DOWNLOAD_ANDROID_IMAGE_GUEST || '',
  MeetingAppMarketLink: import.meta.env.VITE_MEETING_MARKET || 'market://details?id=com.tencent.wemeet.app',
  MeetingAppStoreLink: import.meta.env.VITE_MEETING_STORE || 'https://meeting.tencent.com/download/',
  AppMarketWebUrl: import.meta.env.VITE_APP_MARKET_WEB || 'https://sj.qq.com/',
}
