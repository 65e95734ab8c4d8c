/** How long an invitation waits for somebody to use it, in the words of pages. `access.unused_until` goes by the same. */
export const invitationLifetime = { plan: '30 days', other: '12 hours' }
