import { createHmac, timingSafeEqual } from 'node:crypto'
import { backendPath } from '../http/backend-path'
import type { Settings } from '../settings'
import { signingKey } from './signing-key'

/**
 * Signs addresses that show a file to whoever has them, for ten to twenty minutes. They stay the same meanwhile,
 * so that pages which ask again don't load the image again.
 */
export async function addressSigner(settings: Settings) {
  const until = (Math.floor(Date.now() / 600_000) + 2) * 600
  const key = await signingKey(settings)
  return (fileId: string) =>
    `${backendPath}/files/${fileId}?until=${until}&signature=${sign(fileId, until, key).toString('base64url')}`
}

export async function isSigned(address: URL, fileId: string, settings: Settings) {
  const until = Number(address.searchParams.get('until'))
  const given = Buffer.from(address.searchParams.get('signature') ?? '', 'base64url')
  const signature = sign(fileId, until, await signingKey(settings))
  return until > Date.now() / 1000 && given.length === signature.length && timingSafeEqual(given, signature)
}

const sign = (fileId: string, until: number, key: string) =>
  createHmac('sha256', key).update(`${fileId} ${until}`).digest()
