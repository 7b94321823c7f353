import { expect, test } from 'vitest'
import { regionTree } from '~backend/account/addressBook'
import { readPostalAddress } from './readPostalAddress'

const regions = regionTree()
const read = (text: string) => readPostalAddress(text, regions)

const region = { Province: '江苏省', City: '南京市', Area: '玄武区' }
const home = { RealName: '王小丫', Mobile: '13812345678', ...region, Address: '中山路1号3栋201' }

test.each([
  '收货人：王小丫 手机：13812345678 地址：江苏省南京市玄武区中山路1号3栋201',
  '收货人:王小丫 手机:13812345678 地址:江苏省南京市玄武区中山路1号3栋201',
  '收货人：王小丫\n手机号码：13812345678\n所在地区：江苏省南京市玄武区\n详细地址：中山路1号3栋201',
  '详细地址：中山路1号3栋201\n所在地区：江苏 南京 玄武\n联系方式：13812345678\n联系人：王小丫',
  '收件人: 王小丫, 联系电话: 138 1234 5678, 收货地址: 江苏省 南京市 玄武区 中山路1号3栋201',
  '姓名：王小丫；电话：138-1234-5678；地址：江苏省南京市玄武区中山路1号3栋201',
  '收货地址：江苏省南京市玄武区中山路1号3栋201\n收货人姓名：王小丫\n收货人电话：13812345678',
  '手机：13812345678 江苏省南京市玄武区中山路1号3栋201 收货人：王小丫',
  '收货人：王小丫（13812345678）江苏省南京市玄武区中山路1号3栋201',
  '收货人：王小丫\n手机：13812345678\n地址：江苏省南京市玄武区中山路1号3栋201\n邮编：210000',
  '收件人：王小丫 手机号：13812345678 省份：江苏省 城市：南京市 区县：玄武区 详细地址：中山路1号3栋201',
  '姓 名：王小丫 电 话：13812345678 地 址：江苏省南京市玄武区中山路1号3栋201',
  '姓名 王小丫 手机 13812345678 地址 江苏省南京市玄武区中山路1号3栋201',
  '【收货人】王小丫【手机】１３８１２３４５６７８【地址】江苏省南京市玄武区中山路1号3栋201',
  '收 货 人：王小丫 手机：13812345678 地址：江苏省-南京市-玄武区-中山路1号3栋201',
  '王小丫 13812345678 江苏省南京市玄武区中山路1号3栋201',
  '王小丫（收） 13812345678 江苏省南京市玄武区中山路1号3栋201',
  '江苏省南京市玄武区中山路1号3栋201 (王小丫收) 13812345678',
  '王小丫，+86 138 1234 5678，江苏南京玄武区中山路1号3栋201',
  '江苏省南京市玄武区中山路1号3栋201 王小丫 13812345678',
  '13812345678 王小丫 南京市玄武区中山路1号3栋201',
  '王小丫13812345678江苏省南京市玄武区中山路1号3栋201',
  '王小丫\n13812345678\n江苏省南京市玄武区\n中山路1号3栋201',
])('%s', (text) => expect(read(text)).toEqual(home))

const beijing = { Province: '北京市', City: '北京市', Area: '朝阳区', Address: '工体北路8号院' }

test.each([
  ['张三 13812345678 江苏省南京市玄武区中山路1号3栋201', { RealName: '张三' }],
  ['收货人：欧阳小丫 手机：13812345678 地址：江苏省南京市玄武区中山路1号3栋201', { RealName: '欧阳小丫' }],
  ['收货人：南京大药房 手机：13812345678 地址：南京玄武区中山路1号3栋201', { RealName: '南京大药房' }],
  ['阿不都热依木·买买提 13812345678 江苏省南京市玄武区中山路1号3栋201', { RealName: '阿不都热依木·买买提' }],
  ['收货人: 王小丫 手机号码: 138-1234-5678 所在地区: 北京市朝阳区 详细地址: 工体北路8号院', beijing],
  ['王小丫 13812345678 江苏省南京市玄武区中山路1号电话大楼', { Address: '中山路1号电话大楼' }],
  [
    '收货人：王小丫 手机：13812345678 地址：江苏省南京市玄武区中山路1号 创意园 3栋 201',
    { Address: '中山路1号 创意园 3栋 201' },
  ],
  // The form refuses what is missing or wrong.
  ['手机：13812345678 地址：江苏省南京市玄武区中山路1号3栋201', { RealName: '' }],
  ['江苏省南京市玄武区中山路1号 创意产业园 13812345678', { RealName: '', Address: '中山路1号 创意产业园' }],
  ['奶奶家：王小丫，13812345678，江苏省南京市玄武区中山路1号', { ...home, Address: '奶奶家 中山路1号' }],
  ['王小丫 138123456789 江苏省南京市玄武区中山路1号3栋201', { Mobile: '138123456789' }],
])('%s', (text, differs) => expect(read(text)).toEqual({ ...home, ...differs }))

const left = { Province: '', City: '', Area: '' }

// Each shows one way to read a text wrongly.
test.each([
  // A region within the detail is part of it.
  [
    '王芳 13812345678 上海市闵行区东川路800号上海交通大学闵行校区3号楼',
    { Province: '上海市', City: '上海市', Area: '闵行区', Address: '东川路800号上海交通大学闵行校区3号楼' },
  ],
  ['北京大学燕园32楼 王芳 13812345678', { ...left, Address: '北京大学燕园32楼' }],
  ['无锡市民中心3号楼 王芳 13812345678', { ...left, Address: '无锡市民中心3号楼' }],
  // Several cities have this district.
  ['朝阳区工体北路8号院 王芳 13812345678', { ...left, Area: '朝阳区', Address: '工体北路8号院' }],
  // What looks like a name, and a name that looks like a street.
  ['江苏省南京市玄武区文三路 前台 王芳 13812345678', { Address: '文三路 前台' }],
  ['江苏省南京市玄武区文三路 13812345678', { RealName: '', Address: '文三路' }],
  ['李晓路 13812345678 江苏省南京市玄武区文三路', { RealName: '李晓路', Address: '文三路' }],
  // Numbers that are no mobile, or not all of it.
  ['王芳 138****1111 江苏省南京市玄武区文三路', { Mobile: '', Address: '文三路' }],
  ['王芳 130102199003071234 13812345678-1234 江苏省南京市玄武区文三路 15', { Address: '文三路 15' }],
  ['江苏省南京市玄武区文三路 15 13812345678 王芳', { Address: '文三路 15' }],
  // Rooms, not extensions; a city, not a name.
  ['王芳 13812345678 江苏省南京市玄武区文三路6号【1203】', { Address: '文三路6号【1203】' }],
  ['王芳 13812345678 #502 江苏省南京市玄武区文三路', { Address: '#502 文三路' }],
  ['江苏省南京市玄武区文三路4号 王芳 13812345678 杭州', { Address: '文三路4号 杭州' }],
  // A district of which people write only the city's short name before it; a city behind the mobile.
  [
    '青岛市南区文三路 王芳 13812345678',
    { Province: '山东省', City: '青岛市', Area: '市南区', Address: '文三路' },
  ],
  [
    '西湖区文三路4号 王芳 13812345678 杭州',
    { Province: '浙江省', City: '杭州市', Area: '西湖区', Address: '文三路4号' },
  ],
  ['1、买家：王芳 13812345678 送货：江苏省南京市玄武区文三路', { Address: '文三路' }],
  // A company named after its city, before the address; another city's name within it.
  ['南京市云朵公司 王芳 13812345678 江苏省南京市玄武区文三路', { Address: '南京市云朵公司 文三路' }],
  [
    '江苏省南京市文三路4号 杭州市西湖区驻宁办事处 王芳 13812345678',
    { Area: '', Address: '文三路4号 杭州市西湖区驻宁办事处' },
  ],
  ['请寄到江苏省南京市玄武区文三路 小陈 13812345678', { RealName: '小陈', Address: '文三路' }],
  ['江苏省南京市玄武区文三路4号，Lily，13812345678', { RealName: 'Lily', Address: '文三路4号' }],
  // A short name that nothing but its place tells; a landline in place of the mobile, or beside it.
  ['13812345678 江苏省南京市玄武区文三路4号 丽丽', { RealName: '丽丽', Address: '文三路4号' }],
  ['13812345678 江苏省南京市玄武区文三路4号 方舟', { RealName: '方舟', Address: '文三路4号' }],
  // What begins like a note may be a name.
  ['周末雨 13812345678 江苏省南京市玄武区文三路4号', { RealName: '周末雨', Address: '文三路4号' }],
  ['江苏省南京市玄武区文三路4号 管理员 13812345678', { RealName: '管理员', Address: '文三路4号' }],
  ['江苏省南京市玄武区文三路4号 王芳 0510-85123456', { Mobile: '051085123456', Address: '文三路4号' }],
  ['王芳 13812345678 0510-85123456 江苏省南京市玄武区文三路', { Address: '0510-85123456 文三路' }],
])('%s', (text, differs) => expect(read(text)).toEqual({ ...home, RealName: '王芳', ...differs }))

test.each('东侧 仓库 超市 公司 药房 网吧 学校 快递 易碎 易碎品 急用 Tower'.split(' '))(
  '"%s" at the end is nobody',
  (word) => {
    const Address = `文三路4号 ${word}`
    expect(read(`13812345678 江苏省南京市玄武区${Address}`)).toEqual({ ...home, RealName: '', Address })
  },
)
