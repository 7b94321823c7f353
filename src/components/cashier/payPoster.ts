// What the posters of pay codes say. Scanned outside the app, a code opens in a browser, which takes only balances.
export const payMarks = ['yzs', 'wx', 'zfb'].map((name) => `/static/images/pay_${name}.png`)
export const payLead = '柚栈 App 扫码，支持微信/支付宝/余额'
export const payLine = '微信、支付宝请用柚栈 App 扫码，浏览器可用余额'
