import { createHmac, timingSafeEqual } from 'node:crypto'
import type { Database } from '../database/database'

/**
 * An address that shows the file to whoever has it, for ten to twenty minutes. It stays the same meanwhile, so
 * that pages which ask again don't load the image again.
 */
export async function signedAddress(fileId: string, database: Database) {
  const until = (Math.floor(Date.now() / 600_000) + 2) * 600
  const signature = await sign(fileId, until, database)
  return `/backend/v1/files/${fileId}?until=${until}&signature=${signature.toString('base64url')}`
}

export async function isSigned(address: URL, fileId: string, database: Database) {
  const until = Number(address.searchParams.get('until'))
  const given = Buffer.from(address.searchParams.get('signature') ?? '', 'base64url')
  const signature = await sign(fileId, until, database)
  return until > Date.now() / 1000 && given.length === signature.length && timingSafeEqual(given, signature)
}

async function sign(fileId: string, until: number, database: Database) {
  const [row] = await database.transaction((query) =>
    query<{ key: string }>(`select encode(key, 'hex') as key from signing_keys where purpose = 'files'`),
  )
  if (!row) throw new Error('The database has no key to sign addresses with.')
  return createHmac('sha256', Buffer.from(row.key, 'hex')).update(`${fileId} ${until}`).digest()
}
