// WiFi.
import { notHere, askSheet, service } from './standIn'

/**
 * In a `__LOCAL__` build a sheet asks for the answer, and the second item of the chosen outcome is
 * the result; any other build takes `notHere` with `false`. `connectWifi` follows the same
 * pattern, with codes in place of booleans and 0 for success.
 */
export const isWifiOn = service(
  'isWifiOn',
  __LOCAL__
    ? (): Promise<boolean> =>
        askSheet({
          title: '无线局域网',
          lines: ['手机的 WiFi 开关'],
          outcomes: [
            ['已打开', true],
            ['已关闭', false],
          ],
        })
    : notHere('连接 WiFi', false),
  false,
)

/** 0, or a code from 12000 to 12014. */
export const connectWifi = service(
  'connectWifi',
  __LOCAL__
    ? (name: string, password: string): Promise<number> =>
        askSheet({
          title: '连接 WiFi',
          lines: [
            ['名称', name],
            ['密码', password],
          ],
          outcomes: [
            ['连接成功', 0],
            ['密码错误', 12002],
            ['连接超时', 12003],
            ['拒绝连接', 12007],
          ],
        })
    : notHere('连接 WiFi', 12001),
  12010,
)
