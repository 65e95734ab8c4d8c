import { deviceKey } from '~/app/core/backend/device-key'
import { post } from '~/app/core/backend/post'
import type { ListInShort } from '../list-on-device/list-on-device'

/** What the server tells about a mailed link before it is opened. */
export interface LinkDetails {
  /** `taken`: the address has another account by now. */
  state: 'open' | 'used' | 'expired' | 'taken'
  purpose: 'confirm' | 'reset' | 'provider'
  email: string | null
  redirectTo: string
  askedAt: string
  canBeRenewed: boolean
  /** Whose link it is: nobody's yet when it begins a new account. */
  account: { isGuest: boolean; startedAt: string; list: ListInShort | null } | null
  /** Whether that account is signed in on this device. */
  isHere: boolean
  /** Whether this browser asked for the link. */
  isAskedHere: boolean
  /** Whether it has opened it a moment ago, so that it may go on although nobody is signed in. */
  isOpenedHere: boolean
  /** Who is signed in on this device: a guest has no address. */
  here: { email: string | null; list: ListInShort | null } | null
}

export const readLinkDetails = (code: string) =>
  post<LinkDetails>('/auth/link/about', { code, deviceKey: deviceKey() })

/** Ends the link, for somebody who never asked for it. */
export const endLink = (code: string) => post('/auth/link/end', { code })

/** Has a new link mailed in place of one that opens nothing any more. */
export const renewLink = (code: string) => post('/auth/link/again', { code })
