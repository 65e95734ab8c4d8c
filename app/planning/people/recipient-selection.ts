/** One gift for all the chosen people together, or one for each of them. */
export type RecipientMode = 'joint' | 'separate'

const marker = '__gift_copy_for_recipient__:'

/** The chosen people as one list that also says whether each gets a gift of their own. */
export function encodeRecipientSelection(roomIds: readonly string[], mode: RecipientMode) {
  const ids = distinctIds(roomIds)
  return mode === 'separate' && ids.length > 1 ? ids.map((id) => marker + id) : ids
}

export function decodeRecipientSelection(selection: readonly string[]): {
  roomIds: string[]
  mode: RecipientMode
} {
  const ids = distinctIds(selection)
  const isSeparate = ids.length > 1 && ids.every((id) => id.startsWith(marker))
  return isSeparate
    ? { roomIds: ids.map((id) => id.slice(marker.length)), mode: 'separate' }
    : { roomIds: ids, mode: 'joint' }
}

/** The people of each gift to make. */
export function splitRecipientGroups(roomIds: readonly string[], mode: RecipientMode) {
  const ids = distinctIds(roomIds)
  return mode === 'separate' && ids.length > 1 ? ids.map((id) => [id]) : [ids]
}

/** Whether other people are chosen; their order says nothing. */
export function hasRecipientSelectionChanged(before: readonly string[], after: readonly string[]) {
  const [known, chosen] = [distinctIds(before), distinctIds(after)]
  return known.length !== chosen.length || known.some((id) => !chosen.includes(id))
}

export const distinctIds = (ids: readonly unknown[]) => [...new Set(ids.filter(Boolean).map(String))]
