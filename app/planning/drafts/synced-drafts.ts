/*
 * Reads and deletes the drafts kept in the `planning_drafts` table, for the signed-in member only.
 * Rows are reshaped into the envelope that device drafts use and pass the same check, so callers
 * can treat both sources alike.
 */
import { deleteRows, readRows } from '~/app/core/backend/data'
import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { type DescribedDraft, parseDraftEnvelope } from './device-drafts'

interface PlanningDraft {
  user_id: string
  scope: string
  draft_type: string
  resume_path: string
  display_label: string
  payload: unknown
  payload_version: number
  last_meaningful_edit_at: string
  server_updated_at: string
}

declare module '~/app/core/backend/tables' {
  interface Tables {
    planning_drafts: PlanningDraft
  }
}

/**
 * A failed read looks the same as having no drafts; a caller that must tell them apart needs the
 * strict one.
 */
export const listSyncedDrafts = (userId: string) => listSyncedDraftsStrict(userId).catch(() => [])

/** Fails rather than leave a draft out. */
export async function listSyncedDraftsStrict(userId: string): Promise<DescribedDraft[]> {
  if (!isSignedInMember(userId)) return []
  const rows = await readRows('planning_drafts', {
    where: { user_id: userId },
    order: [{ by: 'last_meaningful_edit_at', descending: true }],
  })
  return rows.map(toDraft).filter((draft) => draft?.version === 2)
}

export async function deleteSyncedDraft(userId: string, scope: string) {
  if (!isSignedInMember(userId)) return
  // A failure is swallowed, so clearing the same scope elsewhere isn't reported as failed because
  // of it.
  await deleteRows('planning_drafts', { user_id: userId, scope }, { returning: [] }).catch(() => {})
}

/**
 * The id must match the current sign-in, and guests are excluded.
 */
function isSignedInMember(userId: string) {
  const user = keptSignIn()?.user
  return !!user && user.id === userId && !user.is_anonymous
}

/**
 * Gives null for a row whose payload isn't a plain object, and the list then drops it.
 */
const toDraft = (row: PlanningDraft) =>
  parseDraftEnvelope({
    version: 2,
    payload: row.payload,
    metadata: {
      scope: row.scope,
      draftType: row.draft_type,
      resumePath: row.resume_path,
      displayLabel: row.display_label,
      lastMeaningfulEditAt: row.last_meaningful_edit_at,
      updatedAt: row.server_updated_at,
    },
  })
