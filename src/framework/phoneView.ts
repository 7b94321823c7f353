/** True while a view of the phone covers the app: its map, or the stand-in for another app. */
export const isPhoneViewOpen = () => !!document.querySelector('.phone-view')
