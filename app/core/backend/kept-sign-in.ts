import type { User } from './user'

/** What the device keeps of a sign-in: its half of the key, and who it belongs to. */
export interface KeptSignIn {
  key: string
  user: User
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

export const keptKey = () => keptSignIn()?.key
