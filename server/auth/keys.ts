import { createHash, randomBytes } from 'node:crypto'

/** A secret that nobody guesses, fit for addresses, headers and cookies. */
export const newKey = () => randomBytes(32).toString('base64url')

/** Whether nothing is missing from a key that somebody copied. */
export const isWholeKey = (key: string) => /^[\w-]{43}$/.test(key)

/** What the database keeps of a key: enough to recognise it, useless for anything else. */
export const hashOf = (key: string) => createHash('sha256').update(key).digest()
