// The switches of /backstage, and the app's address.
export const switches = () => ({
  daysAhead: 0,
  newRelease: false,
  splash: false,
  /** The home tab shows a notice about an offer. */
  homeNotice: false,
  /** WeChat and Alipay payments go through the platform's mini program. */
  miniPay: false,
  /** The wholesale marketplace is reachable. */
  offersReady: true,
  host: typeof location === 'undefined' ? '' : `${location.origin}/`,
})
