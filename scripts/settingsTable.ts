// Every setting of a build for a real platform: the form that it must have, and what it is for. The checks in `settings.ts` and
// `.env.example` come from here; `src/utils/config.ts` reads them.

const host = String.raw`[\w.-]+(:\d+)?`

/** What a setting must look like. */
export const forms = {
  address: {
    what: 'a whole address, such as https://api.shop.example',
    fits: /^https?:\/\/[^\s/?#]+[^\s?#]*$/,
  },
  openAddress: {
    what: 'a whole address without "/" at its end, such as https://api.shop.example',
    fits: /^https?:\/\/[^\s/?#]+(\/[^\s/?#]+)*$/,
  },
  picture: {
    what: 'the address of a picture, such as https://img.shop.example/a.png',
    fits: /^(https?:\/)?\/\S+$/,
  },
  folder: {
    what: 'the address of a folder with "/" at its end, such as https://img.shop.example/farm/',
    fits: /^(https?:\/)?\/\S+\/$/,
  },
  link: { what: 'a whole link, such as https://shop.example/app', fits: /^[a-z][\w+.-]*:\/\/\S+$/i },
  host: { what: 'a host alone, such as img.shop.example', fits: RegExp(`^${host}$`) },
  hosts: {
    what: 'hosts alone, such as shop.example,www.shop.example',
    fits: RegExp(`^${host}(,${host})*$`),
  },
  phone: { what: 'a phone number', fits: /^\+?\d[\d -]+$/ },
  any: { what: 'a text', fits: /^/ },
}

/**
 * The form is a key of `forms`, so a misspelt one fails the type check. The second text serves
 * twice: as the note above the setting in the example file, and as the end of a message, such as
 * "VITE_ICP is missing. The site's filing number". It should therefore read well after a full
 * stop. A form is tried only on a value that isn't empty: an empty needed setting is reported as
 * missing, an empty optional one is let through. `satisfies` on the tables checks each entry
 * against this type and still keeps their exact names.
 */
type Setting = [form: keyof typeof forms, about: string]

/** A build for a real platform stops without one of these. */
export const needed = {
  VITE_BASE_URL: ['address', 'The API; the app adds /Login/UserLoginFromMobile and so on'],
  VITE_UPLOAD_HOST: ['address', 'Takes pictures and videos; the app adds nothing'],
  VITE_OCR_HOST: [
    'openAddress',
    'Reads cards, licences and typed texts; the app adds /rest/2.0/ocr/v1/idcard and so on',
  ],
  VITE_OCR_GATEWAY_HOST: [
    'openAddress',
    'Reads the photos of the registration; the app adds /weapp/login and /weapp/rest/2.0/ocr/v1/idcard and so on',
  ],
  VITE_FILE_SERVICE_HOST: [
    'openAddress',
    'Takes the photos of the registration; the app adds /api/_file/UploadImage',
  ],
  VITE_BANK_DIRECTORY_HOST: [
    'openAddress',
    'The banks and their branches; the app adds /banks and /branches',
  ],
  VITE_CLOSE_ACCOUNT_URL: ['address', 'Closes an account; the app adds nothing'],
  VITE_APP_MARKET: ['link', "The app's page in an Android app market"],
  VITE_APP_STORE: ['link', "The app's page in the App Store"],
  VITE_SUBSCRIBE_ARTICLE: ['link', "The article that asks to follow the platform's official account"],
  VITE_MAIN_BUCKET_HOST: ['host', 'The host of the pictures in the main bucket'],
  VITE_STORE_BUCKET_HOST: ['host', "The host of the pictures in the stores' bucket"],
  VITE_WEB_HOSTS: [
    'hosts',
    'The hosts of this app. In a phone shell, invitations name the first one and add /#/pagesCell/index/down and so on',
  ],
  VITE_SERVICE_PHONE: ['phone', "The hotline, which is also customer service's WeChat id"],
  VITE_ICP: ['any', "The site's filing number"],
  VITE_ORDER_SIGN_KEY: ['any', 'The key that signs orders'],
  VITE_ORDER_SIGN_SALT: ['any', 'What their signature mixes in'],
} satisfies Record<string, Setting>

/** These have a default, or what needs them isn't shown. */
const optional = {
  VITE_IS_DEBUG: ['any', '"true" sends all calls to VITE_TEST_URL in place of the API'],
  VITE_TEST_URL: ['address', 'The API of a test server'],
  VITE_GAODE: ['any', 'The key of the map service'],
  VITE_LOCATION_PICKER_KEY: ['any', "The key of the map service's place picker"],
  VITE_AD_REWARD: ['any', 'Advertisement: the rewarded video'],
  VITE_MPAD_REWARD: ['any', 'Advertisement: the rewarded video of the mini program'],
  VITE_AD_BANNER: ['any', 'Advertisement: the banner'],
  VITE_AD_INTERSTITIAL: ['any', 'Advertisement: the interstitial'],
  VITE_AD_FEED: ['any', 'Advertisement: the content feed'],
  VITE_AD_GRADE: ['any', 'Advertisement: the one in the dialog of a reached grade'],
  VITE_AD_UPGRADE: ['any', 'Advertisement: the one in the upgrade dialog'],
  VITE_MINI_PROGRAM: ['any', "The original id of the platform's mini program"],
  VITE_SIBLING_PROGRAM: ['any', 'The original id of its sibling'],
  VITE_CHAT_PROGRAM: ['any', 'The original id of the chat program'],
  VITE_MEITUAN_PROGRAM: ['any', 'The original id of the meal partner'],
  VITE_ELEME_PROGRAM: ['any', 'The original id of the other meal partner'],
  VITE_ALIPAY_PROGRAM: ['any', "The app id of the platform's program in Alipay"],
  VITE_QQ_PROGRAM: ['any', "The link to the platform's program in QQ"],
  VITE_QQ_GROUP_LINK: ['any', "Joins a group in QQ; the app adds the group's key"],
  VITE_DOUYIN_PROGRAM: ['any', "The platform's program in Douyin; without it its tasks are closed"],
  VITE_BAIDU_PROGRAM: ['any', "The platform's program in Baidu; without it its tasks are closed"],
  VITE_BAIDU_POINTS: ['any', 'On iOS, the link to its points page'],
  VITE_BAIDU_SIGN_IN: ['any', 'On iOS, the link to its sign-in page'],
  VITE_BAIDU_MARKET: ['any', "The Baidu app's page in an app market"],
  VITE_ALIPAY_AUTH: ['any', 'The app id that asks for the sign-in of Alipay'],
  VITE_WORK_CORP: ['any', 'WeChat Work: the company'],
  VITE_WORK_AGENT: ['any', 'WeChat Work: the agent'],
  VITE_WORK_SCHEME: ['any', 'WeChat Work: the scheme that leads back to the app'],
  VITE_WORK_DOWNLOAD: ['any', 'WeChat Work: its download page'],
  VITE_WORK_WEB_HOST: ['host', 'WeChat Work: the host of its contact and group links'],
  VITE_DOUYIN_DOWNLOAD: ['any', 'The download page of Douyin'],
  VITE_CHAT_APP: ['any', 'The app id of the chat service'],
  VITE_KEFU_CORP: ['any', 'Customer service on WeChat: the company'],
  VITE_KEFU_URL: ['link', 'Customer service for users; without it the buttons offer the hotline'],
  VITE_MERCH_KEFU_URL: ['link', 'Customer service for merchants'],
  VITE_HELP_KEFU_URL: ['link', 'Customer service of the help centre'],
  VITE_SERVICE_IM: ['any', "Customer service's user in the chat"],
  VITE_FARM_IM: ['any', "The farm's user in the chat"],
  VITE_PARTNER_API_KEY: ['any', 'Partner offers: the key'],
  VITE_PARTNER_PUB_ID: ['any', 'Partner offers: the publisher'],
  VITE_TOP_UP_PLUGIN: ['any', 'The plugin with top-ups and coupons: its first page'],
  VITE_CITY_PLUGIN: ['any', 'The plugin with offers of a city'],
  VITE_LIFE_PLUGIN: ['any', 'The plugin with local services'],
  VITE_LIVE_PLUGIN: ['any', 'The plugin that plays live rooms'],
  VITE_MAIN_BUCKET: ['any', 'The main bucket for uploads'],
  VITE_STORE_BUCKET: ['any', "The stores' bucket for uploads"],
  VITE_WEB_HOST_MARK: [
    'any',
    "What the addresses of the platform's own pictures contain; others are never deleted",
  ],
  VITE_WECHAT_ARTICLE_HOST: ['openAddress', 'Serves the articles of official accounts'],
  VITE_WECHAT_VOICE_HOST: ['openAddress', 'Serves their voice recordings'],
  VITE_MARKET_OFFER_HOST: [
    'openAddress',
    'The wholesale marketplace, where merchants order goods for their buyers',
  ],
  VITE_INSTALL_SHARE_IMAGE: ['picture', "On a shared link to the app's download page"],
  VITE_MANAGER_INVITE_PICTURE: ['picture', 'On an invitation to become a store manager'],
  VITE_SCHEME_SHARE_IMAGE: ['picture', 'On an invitation to the 柚商 scheme'],
  VITE_WELFARE_SHARE_IMAGE: ['picture', 'On a shared link to the welfare mall'],
  VITE_MEETING_PICTURE: ['picture', "On a meeting's card in the chat"],
  VITE_CELL_NOTICE_ICON: ['picture', "On the selling centre's notices"],
  VITE_ACADEMY_BANNER: ['picture', "The banner of the academy's team overview"],
  VITE_MERCHANT_BANNER: ['picture', "The banner of the merchants' team overview"],
  VITE_TUTOR_BANNERS: [
    'any',
    "The tutor page's banners, comma-separated: the meeting's, then five of the academy",
  ],
  VITE_PARCEL_HOTLINE: ['phone', "The parcel service's hotline, if it has one of its own"],
  VITE_PARCEL_SHARE_IMAGE: ['picture', 'On an invitation to the parcel service'],
  VITE_FARM_SHARE_IMAGE: ['picture', 'On a shared link to the farm'],
  VITE_FARM_NOTICE_ICON: ['picture', "On the farm's notices"],
  VITE_FARM_BANNERS: [
    'folder',
    'The folder with the banners market.svg, subscribe.svg, hen.svg, join.svg and service.svg',
  ],
  VITE_OFFICIAL_ACCOUNT_QR: [
    'picture',
    "The official account's QR code; without it the help centre draws one of the page that asks to follow",
  ],
  VITE_MISSING_PICTURE: ['picture', "In place of a goods picture that can't be loaded"],
  VITE_FILING_REGISTER: ['any', "The public register that has the site's filing number"],
  VITE_APP_DOWNLOAD: ['link', 'The download page that invitations name'],
  VITE_DOWNLOAD_ANDROID_IMAGE: ['picture', 'On its Android button; an icon without it'],
  VITE_DOWNLOAD_ANDROID_IMAGE_GUEST: ['picture', 'The same, for visitors'],
  VITE_MEETING_MARKET: ['any', "The meeting app's page in an app market"],
  VITE_MEETING_STORE: ['any', "The meeting app's page in the App Store"],
  VITE_APP_MARKET_WEB: ['any', 'An app market on the web, for phones without one'],
} satisfies Record<string, Setting>

/**
 * Both groups together are what `checkSettings` accepts: a name in a settings file that is neither
 * here nor in a phone shell's modules is reported as misspelt, and wrong forms are reported in
 * this order. Which settings are missing is decided by `needed` alone. The wide type allows a
 * lookup by whatever name a file contains. A name belongs in one group only, as an entry of
 * `optional` would replace its namesake here. A new setting also has to be read in
 * `src/utils/config.ts` or `src/utils/connection.ts`, or the test that compares the names fails.
 */
export const settings: Record<string, Setting> = { ...needed, ...optional }

/**
 * Writes one block for each setting, in the order of the table. VITE_SERVICE_PHONE gives its
 * description, then `#   a phone number`, then `VITE_SERVICE_PHONE=`. The mark goes before the
 * name: with '# ' the line of VITE_PARCEL_HOTLINE is itself a comment, which neither `loadEnv` nor
 * `readFiles` takes for a setting until somebody removes the mark. The needed ones stand open but
 * empty. An untouched copy therefore sets nothing: all of them count as missing, none as cut, and
 * `checkSettings` answers false, which means the demo, unless the environment brings values.
 */
const lines = (table: Record<string, Setting>, mark: string) =>
  Object.entries(table)
    .map(([name, [form, about]]) => {
      // The form 'any' accepts whatever is written, so a line about it would say nothing. The line
      // break belongs to this piece, so that leaving it out leaves no empty line in the block. The
      // wording is the one that a failed check gives after "is to be", so the file and the message
      // describe a form alike.
      const look = form === 'any' ? '' : `#   ${forms[form].what}\n`
      return `# ${about}\n${look}${mark}${name}=\n`
    })
    .join('')

/** The text of `.env.example`. After a change, `npx vitest run scripts/platform.test.ts -t 'example file' -u` writes it anew. */
export const example = `# Settings of a build for a real platform: copy this file to .env.production.local and fill it in.
# Without any of the first group, the build is the demo with its local backend; with some of them, it stops and names
# the others, and what has the wrong form. Everybody can read them all in the built app.
#
# A value with "#" stands in single quotes, and "$" is written "\\$": 'a\\$b#c' is a$b#c. A note after a value begins with " # ".
#
# New orders are signed with a key and a salt. As everybody can read them, the signature proves nothing: the server must
# work out price, commission and payer itself, and the key must protect nothing else.

${lines(needed, '')}
# These may stay out: each has a default, or what needs it isn't shown. A phone shell needs its own ids for maps,
# advertisements, mini programs and chat.

${lines(optional, '# ')}`
