// Addresses, and the country's regions to choose from.
import { areaList } from '@vant/area-data'
import { AddressKind } from '@/api/addressBook'
import { add, byId } from '../core/db'
import { flag, number, text } from '../core/fields'
import { isMobile } from './sms'
import { noResult, open, page, refuse, type Topic } from '../core/topic'
import type { MemberAddress } from './userRecords'

/**
 * Pairs of code and name. The codes have six digits: 330000 is a province, 330100 a city in it and
 * 330106 a district of that city, so two digits select the cities and four the districts.
 */
const provinces = Object.entries(areaList.province_list)
const cities = Object.entries(areaList.city_list)
const districts = Object.entries(areaList.county_list)

/** Provinces with their cities and districts; a region's code starts with that of its parent. */
export const regionTree = () =>
  provinces.map(([province, name]) => ({
    name,
    cityList: within(cities, province.slice(0, 2)).map(([city, cityName]) => ({
      name: cityName,
      areaList: within(districts, city.slice(0, 4)).map(([, areaName]) => ({ name: areaName })),
    })),
  }))

/**
 * Being a const, it exists only once the module has loaded this far; regionTree may use it from
 * above because it runs later, on a request.
 */
const within = (regions: [code: string, name: string][], code: string) =>
  regions.filter(([region]) => region.startsWith(code))

/**
 * Keeps the finished JSON after the first getcity, so the tree with its nested filters is built
 * once.
 */
let regions = ''

export const addressBook: Topic = {
  endpoints: {
    'zadadoz/getcity': open(() => noResult({ Json: (regions ||= JSON.stringify(regionTree())) })),

    'UserInfo/GetMemberAddress': (db, user, request) => {
      const own = db.addresses.filter(
        ({ UserId, Type }) => UserId === user.Id && Type === number(request.Type),
      )
      // filter has made a new array, so sorting it leaves db.addresses in its order. The default
      // comes first, then the higher Id.
      const sorted = own.sort((a, b) => b.IsDefault - a.IsDefault || b.Id - a.Id)
      const { rows, TotalPage } = page(sorted, request)
      return noResult({ MemberAddressInfo: rows, TotalPage })
    },

    'UserInfo/UpdateMemberAddress': (db, user, request) => {
      // The owner is taken from the signed-in user, not from the request. IsDefault is 1 or 0
      // rather than a boolean, which the subtraction in the sort relies on.
      const fields: Omit<MemberAddress, 'Id'> = {
        UserId: user.Id,
        RealName: text(request.RealName),
        Mobile: text(request.Mobile),
        Province: text(request.Province),
        City: text(request.City),
        Area: text(request.Area),
        Street: text(request.Street),
        Address: text(request.Address),
        IsDefault: flag(request.IsDefault) ? 1 : 0,
        Sex: 0,
        Lon: number(request.Lon) || '',
        Lat: number(request.Lat) || '',
        Type: number(request.Type) === AddressKind.sameCity ? AddressKind.sameCity : AddressKind.ordinary,
      }
      // The checks come before anything is stored, so a refused form changes no address.
      if (fields.RealName.length < 2) refuse('请填写正确姓名')
      if (!isMobile(fields.Mobile)) refuse('手机号码不正确')
      if (!fields.Province || !fields.City || !fields.Area) refuse('请选择收货地区')
      if (fields.Address.length < 3) refuse('请完整填写地址')
      // So that the next order has an address from the start.
      const isFirst = !db.addresses.some(({ UserId, Type }) => UserId === user.Id && Type === fields.Type)
      if (isFirst) fields.IsDefault = 1
      // An Id that reads as 0, like the empty one of a new form, adds an address; otherwise the
      // user's own is overwritten in place and keeps its Id.
      const saved = number(request.Id)
        ? Object.assign(ownAddress(db.addresses, user.Id, request.Id), fields)
        : add(db.addresses, fields)
      // Keeps one default at most for a user and Type: when the saved address is the default, the
      // others lose the mark. Other users and the other Type aren't touched.
      for (const other of db.addresses) {
        const replaced = other !== saved && other.UserId === user.Id && other.Type === saved.Type
        if (saved.IsDefault && replaced) other.IsDefault = 0
      }
    },

    'UserInfo/DeleteMemberAddress': (db, user, { Id }) => {
      // ownAddress refuses an unknown Id first. Otherwise indexOf would give -1, and splice would
      // remove the last address in the table, whoever owns it.
      db.addresses.splice(db.addresses.indexOf(ownAddress(db.addresses, user.Id, Id)), 1)
    },
  },
}

function ownAddress(addresses: MemberAddress[], UserId: number, Id: unknown): MemberAddress {
  const address = byId(addresses, number(Id))
  // Another user's address gets the same answer as one that doesn't exist.
  return address?.UserId === UserId ? address : refuse('地址不存在')
}
