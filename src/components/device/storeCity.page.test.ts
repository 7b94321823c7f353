/*
 * Checks how `mayBeIn` judges by the provinces' capitals, its fallback when no named city is near.
 */
import { expect, test } from 'vitest'
import { mayBeIn } from './storeCity'

const beijing = { longitude: 116.41, latitude: 39.9 }
const wuxi = { longitude: 120.27, latitude: 31.56 }
/**
 * 14.39 degrees from its own capital, 10.67 from 北京: within the slack of 6.
 */
const manzhouli = { longitude: 117.38, latitude: 49.6 }

test.each([
  ['江苏省', '无锡市', beijing, false],
  ['北京市', '北京市', wuxi, false],
  ['江苏省', '无锡市', wuxi, true], // although Shanghai is nearer than 南京
  ['内蒙古自治区', '呼伦贝尔市', manzhouli, true], // the longest province
])('an address in %s %s, typed at %o: may be there: %s', (province, city, here, answer) => {
  expect(mayBeIn(here, { province, city })).toBe(answer)
})
