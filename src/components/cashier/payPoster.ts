// What the posters of pay codes share.
export const payMarks = ['yzs', 'wx', 'zfb'].map((name) => `/static/images/pay_${name}.png`)
export const payLine = '支持柚栈、微信、支付宝、花呗、信用卡等支付'
