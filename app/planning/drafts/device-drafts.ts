/*
 * Keeps unsaved form states in the device's storage, one entry per user and scope. Names are built
 * in one place, and whatever is read back passes one check before use, so broken or unfamiliar
 * entries come out as null. Saving writes version 1, the bare state, while listing returns only
 * version 2, which also describes the draft.
 */
import { deviceStorage } from '~/app/core/device-storage/device-storage'

export const DRAFT_KEY_PREFIX = 'tovera:draft-recovery:v1:'
export const DRAFT_CONFLICT_KEY_PREFIX = 'tovera:draft-conflict:v1:'

/**
 * Serves both as the type of the metadata and as the check at run time: a version 2 draft lacking
 * any of these strings is refused.
 */
const metadataFields = [
  'scope',
  'draftType',
  'resumePath',
  'displayLabel',
  'lastMeaningfulEditAt',
  'updatedAt',
] as const

type DraftPayload = Record<string, unknown>

/** A form's unsaved state, what it is and where it goes on. */
export interface DescribedDraft {
  version: 2
  payload: DraftPayload
  metadata: Record<(typeof metadataFields)[number], string>
}

/** Version 1 held the state alone. */
type DraftEnvelope = { version: 1; payload: DraftPayload } | DescribedDraft

export function saveDraft(userId: string, scope: string, payload: DraftPayload, meaningful: boolean) {
  // A form with nothing worth keeping also clears what was stored for it earlier.
  if (!meaningful) return removeDraft(userId, scope)
  const name = draftKey(userId, scope)
  if (name) deviceStorage.write(name, JSON.stringify({ version: 1, payload }))
}

/**
 * Takes the conflict copy along, so that none outlasts its draft.
 */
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
  // The edit times are compared as text, which gives the right order for dates written year first:
  // '2026-12-02' comes before '2026-12-01' in the list.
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
  return isDraft(stored) && isPayload(stored.payload) ? stored : null
}

function isDraft(stored: unknown): stored is DraftEnvelope {
  // `Object` turns null or undefined into an empty object, so taking it apart can't throw.
  const { version, payload, metadata } = Object(stored)
  const isDescribed = () => metadataFields.every((name) => typeof Object(metadata)[name] === 'string')
  return isRecord(payload) && (version === 1 || (version === 2 && isDescribed()))
}

const isRecord = (value: unknown) => typeof value === 'object' && value !== null && !Array.isArray(value)

/**
 * Encoding leaves colons only as separators: scope 'edit-item:eve:1' is stored as
 * 'edit-item%3Aeve%3A1'. A blank user or scope gives null, and callers then touch nothing.
 */
function draftKey(userId: string, scope: string, prefix = DRAFT_KEY_PREFIX) {
  const [user, form] = [userId.trim(), scope.trim()]
  return user && form ? `${prefix}${encodeURIComponent(user)}:${encodeURIComponent(form)}` : null
}
