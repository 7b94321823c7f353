// The object store: takes pictures with a token and serves them.
import { byId, type Db } from '../core/db'
import { sign } from '../account/tokens'
import type { User } from '../account/userRecords'

/**
 * `UserId` is the owner: nobody else can overwrite the file.
 */
interface Upload {
  UserId: number
  file: Blob
}

export const uploadTables = () => ({
  /** By bucket and key. */
  uploads: {} as Record<string, Upload>,
})

/**
 * For account 101 and bucket `main` this is `101:main:` and a signature over both, so changing
 * either part breaks the match. Nothing is stored: the check computes the token again.
 */
export const uploadToken = ({ Id }: User, bucket: string) =>
  `${Id}:${bucket}:${sign(`upload ${Id} ${bucket}`)}`

const largest = 20 * 1024 * 1024

export function keepUpload(db: Db, form: FormData): Response {
  const [file, token, key] = ['file', 'token', 'key'].map((name) => form.get(name))
  // The bucket comes from the token, not from a form field, so a user can write only to the bucket
  // that was signed for him.
  const [Id, bucket = ''] = String(token).split(':')
  const user = byId(db.users, Number(Id))
  if (!user || token !== uploadToken(user, bucket))
    return Response.json({ error: 'bad token' }, { status: 401 })
  if (
    !(file instanceof Blob) ||
    typeof key !== 'string' ||
    !key ||
    !/^(image|video)\//.test(file.type) ||
    file.size > largest
  )
    return Response.json({ error: 'bad file' }, { status: 400 })
  const name = `${bucket}/${key}`
  const known = db.uploads[name]
  // The owner may upload to the same key again, which replaces the file.
  if (known && known.UserId !== user.Id) return Response.json({ error: 'key taken' }, { status: 403 })
  db.uploads[name] = { UserId: user.Id, file }
  return Response.json({ key })
}

export function uploadedFile(db: Db, name: string): Response | undefined {
  // Plain indexing would also find inherited members such as `constructor`.
  const upload = Object.hasOwn(db.uploads, name) ? db.uploads[name] : undefined
  return upload && new Response(upload.file, { headers: safeHeaders(upload.file.type) })
}

/** Uploads may be displayed, but never executed. */
export const safeHeaders = (type: string) => ({
  'Content-Type': type,
  'Content-Security-Policy': "default-src 'none'; style-src 'unsafe-inline'; sandbox",
  'X-Content-Type-Options': 'nosniff',
})
