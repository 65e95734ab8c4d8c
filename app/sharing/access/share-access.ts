/** Who can see something that its owner shares read-only, and which links to it nobody has used yet. */
export interface ShareAccessControls {
  /** Left out where a failure rejects the call. */
  ok?: boolean
  viewers?: ShareViewer[]
  pendingInvites?: PendingShareInvite[]
}

export interface ShareViewer {
  viewerUserId: string
  viewerLabel: string
  grantedAt?: string
}

export interface PendingShareInvite {
  inviteId: string
  expiresAt: string
}

/** What came of an action on something shared. */
export interface SharingOutcome {
  ok: boolean
  /** Why not. */
  code?: string
  /** The same as a sentence for people. */
  error?: string
}
