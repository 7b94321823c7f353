/**
 * Plain shapes for a position in degrees, alone or with its address.
 */
export interface Point {
  latitude: number
  longitude: number
}

export interface Place extends Point {
  name: string
  address: string
  province: string
  city: string
  district: string
  /** With the house number. */
  street: string
}
