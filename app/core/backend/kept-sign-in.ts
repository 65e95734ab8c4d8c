import { readKeyCookie, removeKeyCookie } from './key-cookie'
import type { User } from './user'

/** What the device keeps of a sign-in: its half of the key, and who it belongs to. */
export interface KeptSignIn {
  key: string
  user: User
  /** When the server last said that this sign-in holds, in milliseconds. */
  confirmedAt?: number
}

export const keptSignInName = 'tov.sign-in.v1'

/** Null too while a browser that cleared its storage still has to ask whose key it holds. */
export function keptSignIn(): KeptSignIn | null {
  const key = keptKey()
  const { user, confirmedAt, of = key } = copy()
  // A page that was closed too early leaves the copy of whoever was signed in before.
  return key && user?.id && of && key.startsWith(of) ? { key, user, confirmedAt } : null
}

/**
 * The device's half of the key. The phone shells, where no cookie reaches, keep both halves beside the user; and
 * so did browsers with theirs, which count until the server has set the cookie.
 */
export const keptKey = () => readKeyCookie() || copy().key || null

/** Who was signed in last, whether or not there is a key. */
export const leftBehind = () => copy().user

/** Remembers who is signed in, and the key only where no cookie holds it. */
export function keepSignIn({ key, user }: Pick<Copy, 'key' | 'user'>) {
  const cookie = readKeyCookie()
  const kept: Copy = { ...(cookie ? { of: cookie.slice(0, 8) } : { key }), user, confirmedAt: Date.now() }
  localStorage.setItem(keptSignInName, JSON.stringify(kept))
}

export function forgetSignIn() {
  removeKeyCookie()
  localStorage.removeItem(keptSignInName)
}

/** Proves to the server who is asking. */
export function signInHeaders(): Record<string, string> {
  const key = keptKey()
  if (!key) return {}
  return key.includes('.') ? { authorization: `Bearer ${key}` } : { 'x-tovera-key': key }
}

/** What stands in the device's storage. */
interface Copy extends Partial<KeptSignIn> {
  /** How the key begins whose user this is. */
  of?: string
}

function copy(): Copy {
  try {
    return JSON.parse(localStorage.getItem(keptSignInName) ?? 'null') ?? {}
  } catch {
    return {}
  }
}
