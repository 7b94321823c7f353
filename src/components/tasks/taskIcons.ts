// The icons of the task pages, each with the colour of its tile.
import WechatIcon from '~icons/ri/wechat-fill'
import MomentsIcon from '~icons/ri/camera-lens-fill'
import QqIcon from '~icons/ri/qq-fill'
import LinkIcon from '~icons/ri/links-fill'
import PosterIcon from '~icons/ri/qr-code-fill'
import TeamIcon from '~icons/ri/team-fill'
import InviteIcon from '~icons/ri/user-add-fill'
import ShareIcon from '~icons/ri/share-forward-fill'
import ManagerIcon from '~icons/ri/vip-crown-2-fill'
import PhoneIcon from '~icons/ri/smartphone-fill'
import HotIcon from '~icons/ri/fire-fill'
import ActivityIcon from '~icons/ri/flag-2-fill'
import CustomersIcon from '~icons/ri/group-fill'
import BasketIcon from '~icons/ri/shopping-basket-fill'
import ShopIcon from '~icons/ri/store-2-fill'
import StoreIcon from '~icons/ri/store-3-fill'
import SettingsIcon from '~icons/ri/settings-3-fill'
import BoutiqueIcon from '~icons/ri/vip-diamond-fill'
import ClockInIcon from '~icons/ri/calendar-check-fill'
import SignInIcon from '~icons/ri/edit-circle-fill'
import RocketIcon from '~icons/ri/rocket-2-fill'
import ParcelIcon from '~icons/ri/truck-fill'
import BoxIcon from '~icons/ri/archive-fill'
import OrdersIcon from '~icons/ri/file-list-3-fill'
import SearchIcon from '~icons/ri/search-eye-fill'
import FilmIcon from '~icons/ri/movie-2-fill'
import VideoIcon from '~icons/ri/video-fill'
import TaxiIcon from '~icons/ri/taxi-fill'
import CarIcon from '~icons/ri/car-fill'
import TakeawayIcon from '~icons/ri/takeaway-fill'
import ScooterIcon from '~icons/ri/e-bike-2-fill'
import BargainIcon from '~icons/ri/price-tag-3-fill'
import TaobaoIcon from '~icons/ri/taobao-fill'
import BagIcon from '~icons/ri/shopping-bag-3-fill'
import MealIcon from '~icons/ri/restaurant-2-fill'
import TravelIcon from '~icons/ri/landscape-fill'
import WifiIcon from '~icons/ri/wifi-fill'
import PowerIcon from '~icons/ri/flashlight-fill'
import GiftIcon from '~icons/ri/gift-fill'
import CoinsIcon from '~icons/ri/coins-fill'
import LeafIcon from '~icons/ri/leaf-fill'
import WalletIcon from '~icons/ri/wallet-3-fill'
import ChatIcon from '~icons/ri/chat-smile-3-fill'
import MeetingIcon from '~icons/ri/vidicon-fill'
import BellIcon from '~icons/ri/notification-3-fill'

/**
 * Looks up an icon component and a colour name by a short key, so that a task row can be described
 * by a plain string and the drawing left to whatever reads the table. Each value is a pair whose
 * order matters: the component first, the colour second. `as const` keeps each pair a fixed
 * readonly tuple with its literal colour; without it, `wechat` would widen to an array whose
 * elements could each be component or string. Colours repeat, as blue does for `qq` and `team`, so
 * only the key identifies an entry. A new icon needs both its static import and an entry here.
 */
export const taskIcons = {
  wechat: [WechatIcon, 'green'],
  moments: [MomentsIcon, 'orange'],
  qq: [QqIcon, 'blue'],
  link: [LinkIcon, 'teal'],
  poster: [PosterIcon, 'purple'],
  team: [TeamIcon, 'blue'],
  invite: [InviteIcon, 'red'],
  share: [ShareIcon, 'orange'],
  manager: [ManagerIcon, 'gold'],
  phone: [PhoneIcon, 'teal'],
  hot: [HotIcon, 'red'],
  activity: [ActivityIcon, 'orange'],
  customers: [CustomersIcon, 'blue'],
  basket: [BasketIcon, 'green'],
  shop: [ShopIcon, 'purple'],
  store: [StoreIcon, 'green'],
  settings: [SettingsIcon, 'blue'],
  boutique: [BoutiqueIcon, 'purple'],
  clockIn: [ClockInIcon, 'red'],
  signIn: [SignInIcon, 'orange'],
  rocket: [RocketIcon, 'orange'],
  parcel: [ParcelIcon, 'blue'],
  box: [BoxIcon, 'gold'],
  orders: [OrdersIcon, 'teal'],
  search: [SearchIcon, 'purple'],
  film: [FilmIcon, 'purple'],
  video: [VideoIcon, 'pink'],
  taxi: [TaxiIcon, 'blue'],
  car: [CarIcon, 'teal'],
  takeaway: [TakeawayIcon, 'gold'],
  scooter: [ScooterIcon, 'blue'],
  bargain: [BargainIcon, 'red'],
  taobao: [TaobaoIcon, 'orange'],
  bag: [BagIcon, 'pink'],
  meal: [MealIcon, 'gold'],
  travel: [TravelIcon, 'green'],
  wifi: [WifiIcon, 'blue'],
  power: [PowerIcon, 'gold'],
  gift: [GiftIcon, 'pink'],
  coins: [CoinsIcon, 'gold'],
  leaf: [LeafIcon, 'green'],
  wallet: [WalletIcon, 'red'],
  chat: [ChatIcon, 'teal'],
  meeting: [MeetingIcon, 'blue'],
  bell: [BellIcon, 'green'],
} as const

/**
 * Derived from the table's keys, so a new entry extends the union by itself, and renaming or
 * removing one turns typed uses of the old key into compile errors: 'clockIn' is accepted,
 * 'clockin' is not. `TaskEntry` takes only such a name, while `TaskRow` also allows `{ picture }`,
 * which `serverRow` uses for logos that come with the server's items. Being a type, it is erased
 * at run time, so a name that arrives as data must be checked against the table before it is
 * looked up.
 */
export type IconName = keyof typeof taskIcons
