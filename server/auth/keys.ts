import { createHash, randomBytes } from 'node:crypto'

/** A secret that nobody guesses, fit for addresses, headers and cookies. */
export const newKey = () => randomBytes(32).toString('base64url')

/** What the database keeps of a key: enough to recognise it, useless for anything else. */
export const hashOf = (key: string) => createHash('sha256').update(key).digest()
