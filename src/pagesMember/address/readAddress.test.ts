/*
 * Compares the whole result for each pasted text, so a part that lands in the wrong field fails
 * the row.
 */
import { expect, test } from 'vitest'
import { readAddress } from './readAddress'

const home = { Province: '江苏省', City: '南京市', Area: '玄武区', Address: '中山路1号3栋201' }

// In the last row 创意产业园 has five characters, more than the four allowed to a name without "·", so
// it joins the address and RealName stays empty.
test.each([
  [
    '张三 13812345678 江苏省南京市玄武区中山路1号3栋201',
    { RealName: '张三', Mobile: '13812345678', ...home },
  ],
  ['江苏南京玄武区中山路1号3栋201，13812345678，张三', { RealName: '张三', Mobile: '13812345678', ...home }],
  [
    '收货人: 王五 手机号码: 138-1234-5678 所在地区: 北京市朝阳区 详细地址: 工体北路8号院',
    {
      RealName: '王五',
      Mobile: '13812345678',
      Province: '北京市',
      City: '北京市',
      Area: '朝阳区',
      Address: '工体北路8号院',
    },
  ],
  [
    '阿不都热依木·买买提 +86 138 1234 5678 江苏省南京市玄武区中山路1号3栋201',
    { RealName: '阿不都热依木·买买提', Mobile: '13812345678', ...home },
  ],
  [
    '江苏省南京市玄武区中山路1号 创意产业园 13812345678',
    { RealName: '', Mobile: '13812345678', ...home, Address: '中山路1号 创意产业园' },
  ],
])('%s', async (text, address) => expect(await readAddress(text)).toEqual(address))
