// What the server sends to be tapped. Where a tap leads tells `flows/openEntry`.

/** A banner, a menu entry or a best seller. */
export interface MenuEntry {
  Title: string
  Thumb: string
  /** A page with its query, the address of a plugin, or a keyword; for some best sellers a mini program. */
  Detail?: string | null
  /** An activity, an address, a path or the place of a category. */
  Link?: string | null
  /** Best sellers: the kind of link, 1 to 8. */
  Color?: string | number | null
}

/** An offer of a partner. `BType` tells which of the other fields counts. */
export interface JumpItem {
  act_name: string
  act_logo: string
  /** A line about it, and the text of its button. */
  act_wenan?: string
  act_desc?: string
  BType: number
  actid?: string
  weburl?: string
  /** The partner's mini program and a path in it. */
  wxghid?: string
  wxpath?: string
  plugin?: string
}
