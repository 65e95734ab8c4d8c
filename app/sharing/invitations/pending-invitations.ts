import { deviceStorage, tabStorage } from '~/app/core/device-storage/device-storage'

/** The invitations that wait in this tab while somebody signs in, at most one of each kind. */
export const pendingInvitations = {
  household: pendingInvitation('tov:pending-household-invite', '/join-household/', { onceOnDevice: true }),
  wishlist: pendingInvitation('tov:pending-wishlist-invite', '/wishlist-invite/', { onceOnDevice: true }),
  occasion: pendingInvitation('tov:pending-upcoming-occasion-invite', '/occasion-invite/'),
  plan: pendingInvitation('tov:pending-plan-collaboration-invite', '/plan-invite/'),
}

export type InvitationKind = keyof typeof pendingInvitations

export const storePendingHouseholdInvite = pendingInvitations.household.store
export const storePendingWishlistInvite = pendingInvitations.wishlist.store
export const storePendingOccasionInvite = pendingInvitations.occasion.store
export const storePendingPlanInvite = pendingInvitations.plan.store

const mailedName = 'tov.mailed-invitation.v1'

/**
 * A household invitation that came with a mail of ours. Anybody can have one sent to somebody else's address, so its
 * reader is asked before they join.
 */
export const mailedInvitation = {
  arrive(token: string) {
    if (pendingInvitations.household.read() === normaliseInvitationToken(token)) return
    pendingInvitations.household.store(token)
    tabStorage.write(mailedName, token)
  },
  is: (token: string) => tabStorage.read(mailedName) === token,
}

/** The token as it is stored and used, or null for anything else. */
function normaliseInvitationToken(token: unknown) {
  const text = typeof token === 'string' ? token.trim().toLowerCase() : ''
  return /^[0-9a-f]{64}$/.test(text) ? text : null
}

function pendingInvitation(name: string, page: string, { onceOnDevice = false } = {}) {
  /** Earlier versions kept some kinds on the device: such a copy moves into the tab. */
  function movedFromDevice() {
    const token = onceOnDevice ? normaliseInvitationToken(deviceStorage.read(name)) : null
    if (token) store(token)
    return token
  }
  function store(given: string) {
    const token = normaliseInvitationToken(given)
    if (!token) return
    tabStorage.write(name, token)
    if (onceOnDevice) deviceStorage.remove(name)
  }
  const read = () => normaliseInvitationToken(tabStorage.read(name)) ?? movedFromDevice()
  return {
    store,
    read,
    /** Reads the token and forgets it. */
    take() {
      const token = read()
      tabStorage.remove(name)
      if (onceOnDevice) deviceStorage.remove(name)
      return token
    },
    /** The page that redeems the token. */
    path(given: string | null) {
      const token = normaliseInvitationToken(given)
      return token && page + token
    },
  }
}
