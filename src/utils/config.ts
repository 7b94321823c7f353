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
  AlipayAuthAppId: own.VITE_ALIPAY_AUTH || '',
  WorkCorpId: own.VITE_WORK_CORP || '',
  WorkAgentId: own.VITE_WORK_AGENT || '',
  WorkAuthScheme: own.VITE_WORK_SCHEME || '',
  DouyinLiteDownloadUrl: own.VITE_DOUYIN_DOWNLOAD || 'https://www.douyin.com/',
  WorkDownloadUrl: own.VITE_WORK_DOWNLOAD || 'https://work.weixin.qq.com/',
  ChatAppId: own.VITE_CHAT_APP || 'youzhan',

  // Customer service on WeChat, and the platform's people in the chat
  KefuCorpId: own.VITE_KEFU_CORP || 'wwkefu',
  KefuUrl: own.VITE_KEFU_URL || 'https://work.weixin.qq.com/kfid/app',
  MerchKefuUrl: own.VITE_MERCH_KEFU_URL || 'https://work.weixin.qq.com/kfid/merch',
  HelpKefuUrl: own.VITE_HELP_KEFU_URL || 'https://work.weixin.qq.com/kfid/help',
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
  OcrHost: service('ocr', own.VITE_OCR_HOST),
  OcrGatewayHost: service('ocr-gateway', own.VITE_OCR_GATEWAY_HOST),
  CloseAccountUrl: service('close-account', own.VITE_CLOSE_ACCOUNT_URL),

  /** Hosts of the web build: codes with a link there open in the app. */
  PlatformWebHosts: String(own.VITE_WEB_HOSTS || location.host).split(','),

  /** The wholesale marketplace, where merchants order goods for their buyers. */
  MarketOfferHost: own.VITE_MARKET_OFFER_HOST || 'https://detail.1688.com',

  /** The picture of an invitation to become a store manager. */
  ManagerInvitePicture: own.VITE_MANAGER_INVITE_PICTURE || '/static/banner/shopshare.jpg',

  /** In place of a goods picture that can't be loaded. */
  MissingPicture: own.VITE_MISSING_PICTURE || '/static/logo.png',

  /** Filing number of the site, and the public register that has it. */
  IcpNumber: own.VITE_ICP || '苏ICP备00000000号',
  FilingRegister: own.VITE_FILING_REGISTER || 'https://beian.miit.gov.cn/',
  AppMarketLink: own.VITE_APP_MARKET || 'market://details?id=com.youzhan.app',
  AppStoreLink: own.VITE_APP_STORE || 'itms-apps://itunes.apple.com/app/id0000000000',
  AppMarketWebUrl: own.VITE_APP_MARKET_WEB || 'https://sj.qq.com/',
}
