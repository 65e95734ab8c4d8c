import type { User } from './user'

/** What the device keeps of a sign-in: its half of the key, and who it belongs to. */
export interface KeptSignIn {
  key: string
  user: User
  /** When the server last said that this sign-in holds, in milliseconds. */
  confirmedAt?: number
}

export const keptSignInName = 'tov.sign-in.v1'

export function keptSignIn(): KeptSignIn | null {
  try {
    const kept = JSON.parse(localStorage.getItem(keptSignInName) ?? 'null')
    return kept?.key && kept.user?.id ? kept : null
  } catch {
    return null
  }
}

/** Proves to the server who is asking. The phone shells keep both halves of the key, having no cookie. */
export function signInHeaders(): Record<string, string> {
  const key = keptSignIn()?.key
  if (!key) return {}
  return key.includes('.') ? { authorization: `Bearer ${key}` } : { 'x-tovera-key': key }
}
