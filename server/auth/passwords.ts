import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto'
import { dictionary } from '@zxcvbn-ts/language-common'
import { refusal } from '../http/refusal'
import { takingTurns } from '../turns'

/** Slow and hungry for memory on purpose: 32 MB for each guess. */
const cost = { N: 2 ** 15, r: 8, p: 3 }

export async function hashPassword(password: string) {
  const salt = randomBytes(16)
  const hash = await derive(password, salt, cost)
  return ['scrypt', cost.N, cost.r, cost.p, salt.toString('base64url'), hash.toString('base64url')].join(':')
}

/** Takes as long without a stored hash as with one, so that nobody learns which accounts exist. */
export async function passwordMatches(password: string, stored: string | null | undefined) {
  const [, N, r, p, salt = '', hash = ''] = (stored ?? nobody).split(':')
  const expected = Buffer.from(hash, 'base64url')
  const derived = await derive(password, Buffer.from(salt, 'base64url'), {
    N: Number(N),
    r: Number(r),
    p: Number(p),
  })
  return timingSafeEqual(derived, expected) && Boolean(stored)
}

/** The metadata of somebody who started with an address alone, now that they need choose no password. */
export const metadataWithPassword = `metadata - 'tov_email_first_password_pending'`

/** And the other way round: they are led to choosing one. */
export const metadataToChoosePassword = `metadata || '{"tov_email_first_password_pending": true}'`

export function insistOnStrength(password: string) {
  if (password.length < 8 || password.length > 1000) throw refusal('weak_password')
  if (commonest.has(password.normalize('NFKC').toLowerCase())) throw refusal('common_password')
}

/** What guessers try first. */
const commonest = new Set(dictionary['passwords-common'])

const nobody = ['scrypt', cost.N, cost.r, cost.p, 'A'.repeat(22), 'A'.repeat(43)].join(':')

// Node.js has four threads for this, and pages wait for them too. Of two places nobody takes both.
const inTurn = takingTurns(2)

/** The same letters can arrive in different encodings from different keyboards. */
const derive = (password: string, salt: Buffer, { N, r, p }: typeof cost) =>
  inTurn(
    () =>
      new Promise<Buffer>((resolve, reject) =>
        scrypt(password.normalize('NFKC'), salt, 32, { N, r, p, maxmem: 2 * 128 * N * r }, (error, key) =>
          error ? reject(error) : resolve(key),
        ),
      ),
  )
