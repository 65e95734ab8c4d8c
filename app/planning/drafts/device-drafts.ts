import { z } from 'zod/mini'
import { deviceStorage } from '~/app/core/device-storage/device-storage'

export const DRAFT_KEY_PREFIX = 'tovera:draft-recovery:v1:'
export const DRAFT_CONFLICT_KEY_PREFIX = 'tovera:draft-conflict:v1:'

const payload = z.record(z.string(), z.unknown())

/** A form's unsaved state, and from version 2 on what it is and where it goes on. */
const describedDraft = z.object({
  version: z.literal(2),
  payload,
  metadata: z.object({
    scope: z.string(),
    draftType: z.string(),
    resumePath: z.string(),
    displayLabel: z.string(),
    lastMeaningfulEditAt: z.string(),
    updatedAt: z.string(),
  }),
})
const draft = z.discriminatedUnion('version', [z.object({ version: z.literal(1), payload }), describedDraft])

export type DraftPayload = z.infer<typeof payload>
export type DescribedDraft = z.infer<typeof describedDraft>
export type DraftEnvelope = z.infer<typeof draft>

export function saveDraft(userId: string, scope: string, payload: DraftPayload, meaningful: boolean) {
  if (!meaningful) return removeDraft(userId, scope)
  const name = draftKey(userId, scope)
  if (name) deviceStorage.write(name, JSON.stringify({ version: 1, payload }))
}

export function removeDraft(userId: string, scope: string) {
  for (const prefix of [DRAFT_KEY_PREFIX, DRAFT_CONFLICT_KEY_PREFIX]) {
    const name = draftKey(userId, scope, prefix)
    if (name) deviceStorage.remove(name)
  }
}

/** The drafts that say what they are, the last edited first. */
export function listDrafts(userId: string): DescribedDraft[] {
  const user = userId.trim()
  const names = user ? deviceStorage.names(`${DRAFT_KEY_PREFIX}${encodeURIComponent(user)}:`) : []
  return names
    .map((name) => parseDraftEnvelope(deviceStorage.readJson(name)))
    .filter((draft) => draft?.version === 2)
    .sort((one, other) => (one.metadata.lastMeaningfulEditAt < other.metadata.lastMeaningfulEditAt ? 1 : -1))
}

/** A stored draft that holds what its form can read, else null. */
export function parseDraftEnvelope(
  stored: unknown,
  isPayload: (payload: DraftPayload) => boolean = () => true,
): DraftEnvelope | null {
  const { data } = draft.safeParse(stored)
  return data && isPayload(data.payload) ? data : null
}

function draftKey(userId: string, scope: string, prefix = DRAFT_KEY_PREFIX) {
  const [user, form] = [userId.trim(), scope.trim()]
  return user && form ? `${prefix}${encodeURIComponent(user)}:${encodeURIComponent(form)}` : null
}
