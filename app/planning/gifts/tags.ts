import type { Item } from '../records'

export type Tagged = Partial<Pick<Item, 'tags'>>
type Tags = readonly string[] | null | undefined

export const GIFT_INBOX_TAG = 'gift_inbox'
const GIVEN_TAG = 'gift:given'

/** Tags that tell the system something; people neither see nor type them. */
function isSystemTag(tag: string) {
  const plain = plainTag(tag)
  return (
    [GIFT_INBOX_TAG, 'given', GIVEN_TAG, 'wrapping:not_required'].includes(plain) ||
    ['return_stage:', 'capture_source:', 'reaction:'].some((prefix) => plain.startsWith(prefix))
  )
}

export const visibleTags = (tags: Tags) => (tags ?? []).filter((tag) => !isSystemTag(tag))

/** The tags after somebody edited theirs: the system's own stay, first. */
export function mergeUserTags(existing: Tags, userTags: readonly string[], max = 20) {
  const typed = userTags.map((tag) => tag.trim()).filter((tag) => tag && !isSystemTag(tag))
  return unique([...(existing ?? []).filter(isSystemTag), ...typed]).slice(0, max)
}

/** The tags of a gift with what those of another say besides: the user's own, and how it went down. */
export function joinTags(tags: readonly string[], others: readonly string[]) {
  const isReaction = (tag: string) => tag.startsWith('reaction:')
  const reaction = tags.some(isReaction) ? [] : others.filter(isReaction)
  return mergeUserTags([...tags, ...reaction], [...visibleTags(tags), ...visibleTags(others)])
}

export const hasGivenTag = ({ tags }: Tagged) => (tags ?? []).some(isGivenTag)

export const setGivenTag = (tags: Tags, given: boolean) => [
  ...(tags ?? []).filter((tag) => !isGivenTag(tag)),
  ...(given ? [GIVEN_TAG] : []),
]

/** The tags of a gift that is to be bought anew: not given, not on its way back. */
export const stripFulfilmentTags = (tags: Tags) =>
  (tags ?? []).filter((tag) => !isGivenTag(tag) && !plainTag(tag).startsWith('return_stage:'))

const isGivenTag = (tag: string) => ['given', GIVEN_TAG].includes(plainTag(tag))

export const plainTag = (tag: string) => tag.trim().toLowerCase()

export const unique = <T>(values: readonly T[]) => [...new Set(values)]
