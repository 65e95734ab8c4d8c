import { createHmac, timingSafeEqual } from 'node:crypto'
import type { Database } from '../database/database'
import { backendPath } from '../http/backend-path'

/**
 * Signs addresses that show a file to whoever has them, for ten to twenty minutes. They stay the same meanwhile,
 * so that pages which ask again don't load the image again.
 */
export async function addressSigner(database: Database) {
  const until = (Math.floor(Date.now() / 600_000) + 2) * 600
  const key = await signingKey(database)
  return (fileId: string) =>
    `${backendPath}/files/${fileId}?until=${until}&signature=${sign(fileId, until, key).toString('base64url')}`
}

export async function isSigned(address: URL, fileId: string, database: Database) {
  const until = Number(address.searchParams.get('until'))
  const given = Buffer.from(address.searchParams.get('signature') ?? '', 'base64url')
  const signature = sign(fileId, until, await signingKey(database))
  return until > Date.now() / 1000 && given.length === signature.length && timingSafeEqual(given, signature)
}

const sign = (fileId: string, until: number, key: Buffer) =>
  createHmac('sha256', key).update(`${fileId} ${until}`).digest()

async function signingKey(database: Database) {
  const [row] = await database.transaction((query) =>
    query<{ key: string }>(`select encode(key, 'hex') as key from signing_keys where purpose = 'files'`),
  )
  if (!row) throw new Error('The database has no key to sign addresses with.')
  return Buffer.from(row.key, 'hex')
}
