// Maps in China are drawn in their own coordinates (GCJ-02), some hundred metres off the satellites' (WGS 84).
import type { Point } from './geography'

/**
 * Both constants describe the ellipsoid that the shift in `toGcj02` is scaled by; changing either
 * moves every shifted point.
 */
const radius = 6378245
const flatness = 0.00669342162296594323

/**
 * Adds up height · sin(turns · π · x) over the parts and takes two thirds of it: [20, 6] gives 20
 * · sin(6πx) · 2/3.
 */
const wave = (x: number, ...parts: [height: number, turns: number][]) =>
  (parts.reduce((sum, [height, turns]) => sum + height * Math.sin(x * turns * Math.PI), 0) * 2) / 3

const northward = (x: number, y: number) =>
  -100 +
  2 * x +
  3 * y +
  0.2 * y * y +
  0.1 * x * y +
  0.2 * Math.sqrt(Math.abs(x)) +
  wave(x, [20, 6], [20, 2]) +
  wave(y, [20, 1], [40, 1 / 3], [160, 1 / 12], [320, 1 / 30])

const eastward = (x: number, y: number) =>
  300 +
  x +
  2 * y +
  0.1 * x * x +
  0.1 * x * y +
  0.1 * Math.sqrt(Math.abs(x)) +
  wave(x, [20, 6], [20, 2], [20, 1], [40, 1 / 3], [150, 1 / 12], [300, 1 / 30])

const inChina = ({ latitude, longitude }: Point) =>
  longitude > 72 && longitude < 137.8 && latitude > 0.8 && latitude < 55.8

/**
 * A point on or outside the edge of the box comes back as the same object, unshifted.
 */
export function toGcj02(point: Point): Point {
  if (!inChina(point)) return point
  const x = point.longitude - 105
  const y = point.latitude - 35
  const angle = (point.latitude * Math.PI) / 180
  const bend = 1 - flatness * Math.sin(angle) ** 2
  // Degrees of arc per unit of `radius`; longitude is also divided by the cosine, since meridians
  // draw closer towards the poles.
  const degrees = 180 / Math.PI / radius
  return {
    latitude: point.latitude + (northward(x, y) * degrees * bend ** 1.5) / (1 - flatness),
    longitude: point.longitude + (eastward(x, y) * degrees * Math.sqrt(bend)) / Math.cos(angle),
  }
}
