// The platform owes a page what its contract names, and nothing else.

/** The fields of a record: `true` for a single value, else what the field's record, or each entry of its list, holds. */
export type Shape = true | { [name: string]: Shape }

/** For each endpoint of the API, the fields that it answers. */
export type Contract = Record<string, Shape>

const envelope: Record<string, Shape> = { Info: true, Code: true, ServerTime: true }

const isRefusal = (reply: unknown) => (reply as { Result?: boolean } | undefined)?.Result === false

function only(value: unknown, shape: Shape): unknown {
  if (shape === true || typeof value !== 'object' || !value) return value
  if (Array.isArray(value)) return value.map((entry) => only(entry, shape))
  return Object.fromEntries(
    Object.entries(value).flatMap(([name, one]) =>
      Object.hasOwn(shape, name) ? [[name, only(one, shape[name]!)]] : [],
    ),
  )
}

/** A reply with the fields of its contract alone; a refusal needs none. */
export function asPromised(reply: unknown, shape: Shape = true): unknown {
  return shape === true || isRefusal(reply) ? reply : only(reply, { ...shape, ...envelope })
}
