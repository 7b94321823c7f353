// The app's one table of settings. Ids and keys of outside services come from the build's environment;
// `.env.example` lists them.
const own = import.meta.env

/** The local backend's other addresses; a real build names its own. */
const service = (name: string, given?: string) => given || `${location.origin}/services/${name}`

export const config = {
  IsDebug: false,
  TestURL: own.VITE_TEST_URL || `${location.origin}/api/`,
  BaseURL: own.VITE_BASE_URL || `${location.origin}/api/`,

  // Names of the device store's keys.
  UserData: 'WXUSERDATA',
  UserInfo: 'WXUSERAllDATA',
  Token: 'YOZSTALL',
  ImToken: 'YOZSTALLIM',
  System: '1',

  /** Filled while the app runs: the key that the text-recognition service hands out. */
  aiBaiduSessionKey: '',

  GAODE: own.VITE_GAODE || '',
  LocationPickerKey: own.VITE_LOCATION_PICKER_KEY || '',

  // Advertisements
  adReward: own.VITE_AD_REWARD || '1000000001',
  MpadReward: own.VITE_MPAD_REWARD || 'adunit-0000000000000001',
  adBannerSlot: own.VITE_AD_BANNER || '1000000006',
  adInterstitialSlot: own.VITE_AD_INTERSTITIAL || '1000000002',
  adContentFeedSlot: own.VITE_AD_FEED || '1000000003',
  GradeModalAdSlot: own.VITE_AD_GRADE || '1000000004',
  adUpgradeModalSlot: own.VITE_AD_UPGRADE || '1000000005',

  // Mini programs and other apps
  MiniProgramOriginalId: own.VITE_MINI_PROGRAM || 'gh_own',
  SiblingMiniProgramOriginalId: own.VITE_SIBLING_PROGRAM || 'gh_sibling',
  ChatMiniProgramOriginalId: own.VITE_CHAT_PROGRAM || 'gh_chat',
  MeituanMiniProgramOriginalId: own.VITE_MEITUAN_PROGRAM || 'gh_meituan',
  ElemeMiniProgramOriginalId: own.VITE_ELEME_PROGRAM || 'gh_eleme',
  AlipayMiniProgramAppId: own.VITE_ALIPAY_PROGRAM || '2021000000000000',
  QQMiniProgramLink: own.VITE_QQ_PROGRAM || 'https://m.q.qq.com/a/s/0',
  /** Followed by a group's key, it joins that group in QQ. */
  QqGroupJoinLink:
    own.VITE_QQ_GROUP_LINK ||
    'mqqopensdkapi://bizAgent/qm/qr?url=http%3A%2F%2Fqm.qq.com%2Fcgi-bin%2Fqm%2Fqr%3Ffrom%3Dapp%26k%3D',
  /** The picture on the selling centre's notices. */
  CellNoticeIcon: own.VITE_CELL_NOTICE_ICON || '/static/logo.png',
  DouyinMiniAppId: own.VITE_DOUYIN_PROGRAM || 'tt0000000000000000',
  BaiduSmartAppKey: own.VITE_BAIDU_PROGRAM || 'youzhan',
  // On iOS, the links to the points page and the sign-in page of the Baidu program.
  BaiduPointsLink: own.VITE_BAIDU_POINTS || 'baiduboxapp://swan/youzhan/pages/cps/index?butie=1&isad=1',
  BaiduSignInLink: own.VITE_BAIDU_SIGN_IN || 'baiduboxapp://swan/youzhan/pages/cps/index?butie=1&isad=3',
  BaiduAppMarketLink: own.VITE_BAIDU_MARKET || 'market://details?id=com.baidu.searchbox',
  AlipayAuthAppId: own.VITE_ALIPAY_AUTH || '',
  WorkCorpId: own.VITE_WORK_CORP || '',
  WorkAgentId: own.VITE_WORK_AGENT || '',
  WorkAuthScheme: own.VITE_WORK_SCHEME || '',
  DouyinLiteDownloadUrl: own.VITE_DOUYIN_DOWNLOAD || 'https://www.douyin.com/',
  WorkDownloadUrl: own.VITE_WORK_DOWNLOAD || 'https://work.weixin.qq.com/',
  /** The host of WeChat Work's contact and group links. */
  WorkWebHost: own.VITE_WORK_WEB_HOST || 'work.weixin.qq.com',
  ChatAppId: own.VITE_CHAT_APP || 'youzhan',

  // Customer service on WeChat, and the platform's people in the chat
  KefuCorpId: own.VITE_KEFU_CORP || 'wwkefu',
  KefuUrl: own.VITE_KEFU_URL || 'https://work.weixin.qq.com/kfid/app',
  MerchKefuUrl: own.VITE_MERCH_KEFU_URL || 'https://work.weixin.qq.com/kfid/merch',
  HelpKefuUrl: own.VITE_HELP_KEFU_URL || 'https://work.weixin.qq.com/kfid/help',
  /** Also the WeChat id of customer service. */
  ServicePhone: own.VITE_SERVICE_PHONE || '4000000000',
  ServiceImUserId: own.VITE_SERVICE_IM || 'im1',
  FarmImUserId: own.VITE_FARM_IM || 'im38615',

  // Signing of orders and partner offers. Never logged.
  OrderSignKey: own.VITE_ORDER_SIGN_KEY || (__LOCAL__ ? 'local-order-key' : ''),
  OrderSignSalt: own.VITE_ORDER_SIGN_SALT || (__LOCAL__ ? 'local-order-salt' : ''),
  PartnerApiKey: own.VITE_PARTNER_API_KEY || '',
  PartnerPubId: own.VITE_PARTNER_PUB_ID || '',

  // Plugins of the platform's mini program, by the pages that menus name
  TopUpPluginPage: own.VITE_TOP_UP_PLUGIN || 'plugin-private://wx0000000000000001/pages/recharge/index',
  CityPluginPage: own.VITE_CITY_PLUGIN || 'plugin-private://wx0000000000000002/pages/city/index',
  LifePluginPage: own.VITE_LIFE_PLUGIN || 'plugin-private://wx0000000000000003/pages/index/index',
  LivePlayerPluginPage:
    own.VITE_LIVE_PLUGIN || 'plugin-private://wx0000000000000005/pages/live-player-plugin',

  // Services beside the API
  UploadHost: service('upload', own.VITE_UPLOAD_HOST),
  MainBucket: own.VITE_MAIN_BUCKET || 'yoshop',
  StoreBucket: own.VITE_STORE_BUCKET || 'yobshop',
  // Where the pictures of each bucket are read from.
  MainBucketHost: own.VITE_MAIN_BUCKET_HOST || location.host,
  StoreBucketHost: own.VITE_STORE_BUCKET_HOST || location.host,
  /** What the addresses of the platform's own pictures contain; others are not deleted from the object store. */
  WebHostMark: own.VITE_WEB_HOST_MARK || own.VITE_STORE_BUCKET_HOST || '/pictures/uploads/',
  OcrHost: service('ocr', own.VITE_OCR_HOST),
  OcrGatewayHost: service('ocr-gateway', own.VITE_OCR_GATEWAY_HOST),
  /** Where the step-by-step registration uploads its photos, and where it looks banks up. */
  FileServiceHost: service('files', own.VITE_FILE_SERVICE_HOST),
  BankDirectoryHost: service('bank-directory', own.VITE_BANK_DIRECTORY_HOST),
  CloseAccountUrl: service('close-account', own.VITE_CLOSE_ACCOUNT_URL),

  /** Hosts of the web build: codes with a link there open in the app. */
  PlatformWebHosts: String(own.VITE_WEB_HOSTS || location.host).split(','),

  /** Where WeChat serves the articles of official accounts, and their voice recordings. */
  WeChatArticleHost:
    own.VITE_WECHAT_ARTICLE_HOST || (__LOCAL__ ? service('wechat') : 'https://mp.weixin.qq.com'),
  WeChatVoiceHost: own.VITE_WECHAT_VOICE_HOST || (__LOCAL__ ? service('wechat') : 'https://res.wx.qq.com'),
  /** The article that asks the user to follow the platform's official account. */
  SubscribeArticleUrl: own.VITE_SUBSCRIBE_ARTICLE || (__LOCAL__ ? service('wechat/s/subscribe') : ''),

  /** The wholesale marketplace, where merchants order goods for their buyers. */
  MarketOfferHost: own.VITE_MARKET_OFFER_HOST || 'https://detail.1688.com',

  /** The picture of a shared link to the app's download page. */
  InstallShareImage: own.VITE_INSTALL_SHARE_IMAGE || '/static/netpic/share.png',

  /** The picture of an invitation to become a store manager. */
  ManagerInvitePicture: own.VITE_MANAGER_INVITE_PICTURE || '/static/banner/shopshare.jpg',

  /** The picture of a shared link to the welfare mall. */
  WelfareShareImage: own.VITE_WELFARE_SHARE_IMAGE || '/static/netpic/share.png',

  /** The picture of a meeting's card in the chat. */
  MeetingCardPicture: own.VITE_MEETING_PICTURE || '/static/logo.png',

  /** Banners of the team overviews; and of the tutor page: the meeting's, then five of the academy. */
  AcademyBanner: own.VITE_ACADEMY_BANNER || '/static/team/academy.svg',
  MerchantBanner: own.VITE_MERCHANT_BANNER || '/static/team/merchant.svg',
  TutorBanners: own.VITE_TUTOR_BANNERS
    ? String(own.VITE_TUTOR_BANNERS).split(',')
    : [1, 2, 3, 4, 5, 6].map((number) => `/static/team/tutor${number}.svg`),

  /** The parcel service: its hotline, and the picture of an invitation to it. */
  ParcelHotline: own.VITE_PARCEL_HOTLINE || '4000000000',
  ParcelShareImage: own.VITE_PARCEL_SHARE_IMAGE || '/static/banner/kdshare.jpg',

  /** The official account's QR code; without it the help centre draws one of the page that asks to follow. */
  OfficialAccountQr: own.VITE_OFFICIAL_ACCOUNT_QR || '',

  /** The farm: its shared links, its notices and its banners. */
  FarmShareImage: own.VITE_FARM_SHARE_IMAGE || '/static/shop/eggs.jpg',
  FarmNoticeIcon: own.VITE_FARM_NOTICE_ICON || '/static/home/farm.png',
  /** The folder with the banners market.svg, subscribe.svg, hen.svg, join.svg and service.svg. */
  FarmBanners: own.VITE_FARM_BANNERS || '/static/farm/banners/',

  /** In place of a goods picture that can't be loaded. */
  MissingPicture: own.VITE_MISSING_PICTURE || '/static/logo.png',

  /** Filing number of the site, and the public register that has it. */
  IcpNumber: own.VITE_ICP || '苏ICP备00000000号',
  FilingRegister: own.VITE_FILING_REGISTER || 'https://beian.miit.gov.cn/',
  AppMarketLink: own.VITE_APP_MARKET || 'market://details?id=com.youzhan.app',
  AppStoreLink: own.VITE_APP_STORE || 'itms-apps://itunes.apple.com/app/id0000000000',
  /** The download page that invitations name. */
  AppDownloadLink: own.VITE_APP_DOWNLOAD || `${location.origin}/#/pagesCell/index/down`,
  /** Pictures on its Android button, for users and for visitors; an icon without them. */
  DownloadAndroidImage: own.VITE_DOWNLOAD_ANDROID_IMAGE || '',
  DownloadAndroidImageGuest: own.VITE_DOWNLOAD_ANDROID_IMAGE_GUEST || '',
  MeetingAppMarketLink: own.VITE_MEETING_MARKET || 'market://details?id=com.tencent.wemeet.app',
  MeetingAppStoreLink: own.VITE_MEETING_STORE || 'itms-apps://itunes.apple.com/app/id0000000001',
  AppMarketWebUrl: own.VITE_APP_MARKET_WEB || 'https://sj.qq.com/',
}
