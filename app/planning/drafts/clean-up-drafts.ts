/*
 * Removes the signed-in user's drafts that refer to a deleted person or occasion. Each export
 * supplies a test that looks at the draft's scope and searches its payload; the shared routine
 * applies it to device and synced drafts together, then clears every matching scope from the
 * device, the table and the picture store.
 */
import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { type DescribedDraft, listDrafts, removeDraft } from './device-drafts'
import { deleteDraftMediaForScope } from './draft-media'
import { deleteSyncedDraft, listSyncedDrafts } from './synced-drafts'

/** After a person is gone for good, no draft may bring them back. */
export const cleanupDraftsForPerson = (roomId: string) =>
  cleanUp(
    ({ payload, metadata: { scope } }) =>
      scope.includes(`:${roomId}:`) ||
      mentions(
        payload,
        (key, value) =>
          (key === 'roomId' && value === roomId) ||
          (key === 'roomIds' && Array.isArray(value) && value.includes(roomId)),
      ),
  )

/**
 * The closing colon keeps occasion 'party' from matching a scope that belongs to 'party2'.
 */
export const cleanupDraftsForOccasion = (occasionId: string) =>
  cleanUp(
    ({ payload, metadata: { scope } }) =>
      ['upcoming-occasion:edit', 'upcoming-occasion-gift'].some((form) =>
        scope.startsWith(`${form}:${occasionId}:`),
      ) ||
      mentions(
        payload,
        (key, value) =>
          (key === 'occasionId' && value === occasionId) ||
          (key === 'occasionChoice' && value === `custom:${occasionId}`),
      ),
  )

async function cleanUp(isGone: (draft: DescribedDraft) => boolean) {
  const userId = keptSignIn()?.user.id
  if (!userId) return
  // Both lists hold version 2 drafts only, so a version 1 draft, which carries no metadata, isn't
  // considered here.
  const drafts = [...listDrafts(userId), ...(await listSyncedDrafts(userId))].filter(isGone)
  // A draft kept both on the device and in the table shows up twice; the set clears its scope
  // once.
  const scopes = new Set(drafts.map((draft) => draft.metadata.scope))
  await Promise.all(
    [...scopes].map((scope) => {
      removeDraft(userId, scope)
      return Promise.all([deleteSyncedDraft(userId, scope), deleteDraftMediaForScope(userId, scope)])
    }),
  )
}

/** Whether a value holds such an entry, however deep. */
function mentions(value: unknown, isMeant: (key: string, value: unknown) => boolean): boolean {
  // Arrays are walked as well, with their indexes as keys: gifts, then '0', then `roomIds`.
  if (typeof value !== 'object' || value === null) return false
  return Object.entries(value).some(([key, entry]) => isMeant(key, entry) || mentions(entry, isMeant))
}
