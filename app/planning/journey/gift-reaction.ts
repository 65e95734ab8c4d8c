/*
 * Keeps the reaction to a gift among its tags, as in 'reaction:loved', and reads, replaces and
 * tests it there. The type comes from the list of options, and a stored value outside that list
 * reads as no reaction.
 */
import { plainTag, type Tagged } from '../gifts/tags'

export const REACTION_TAG_PREFIX = 'reaction:'

/** How a gift went down with whom it was for. */
export const GIFT_REACTION_OPTIONS = [
  { value: 'loved', label: 'Loved it' },
  { value: 'good', label: 'Liked it' },
  { value: 'neutral', label: 'Neutral' },
  { value: 'not_a_hit', label: "Didn't like it" },
  { value: 'already_had', label: 'Already had it' },
  { value: 'wrong_size', label: 'Wrong size' },
  { value: 'returned', label: 'Returned' },
] as const

type GiftReaction = (typeof GIFT_REACTION_OPTIONS)[number]['value']

export function readGiftReaction({ tags }: Tagged): GiftReaction | null {
  const stored = tags?.find((tag) => tag.startsWith(REACTION_TAG_PREFIX))?.slice(REACTION_TAG_PREFIX.length)
  return GIFT_REACTION_OPTIONS.find(({ value }) => value === stored)?.value ?? null
}

/**
 * Returns a new list and leaves the given one alone. Old reactions are matched by their plain
 * form, so ' Reaction:good' goes as well; null adds nothing in their place.
 */
export const setGiftReactionTag = (
  tags: readonly string[] | null | undefined,
  reaction: GiftReaction | null,
) => [
  ...(tags ?? []).filter((tag) => !plainTag(tag).startsWith(REACTION_TAG_PREFIX)),
  ...(reaction ? [REACTION_TAG_PREFIX + reaction] : []),
]

export const hasPositiveReaction = ({ tags }: Tagged) =>
  ['loved', 'good'].some((reaction) => tags?.includes(REACTION_TAG_PREFIX + reaction))
