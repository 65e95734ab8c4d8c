import { collapseWhitespace } from '~/app/core/text/collapse-whitespace'

export const receivedGiftReactions = {
  loved: 'Loved it',
  liked: 'Liked it',
  neutral: 'Neutral',
  disliked: "Didn't like it",
}

export type ReceivedGiftReaction = keyof typeof receivedGiftReactions

export const isReceivedGiftReaction = (value: string): value is ReceivedGiftReaction =>
  Object.hasOwn(receivedGiftReactions, value)

/** How much of each answer about a gift is kept. */
const longest = {
  giftName: 180,
  exactProduct: 180,
  brand: 100,
  productFamily: 100,
  variantDetail: 140,
  giverName: 100,
  reaction: 20,
  notes: 260,
}

/** A gift somebody was given, to be checked before it is saved. What isn't known is empty. */
export type ReceivedGiftProposal = Record<keyof typeof longest, string>

export const emptyProposal: ReceivedGiftProposal = {
  giftName: '',
  exactProduct: '',
  brand: '',
  productFamily: '',
  variantDetail: '',
  giverName: '',
  reaction: '',
  notes: '',
}

/** The gift as it can be saved; null without a name. */
export function normaliseReceivedGiftProposal(value: unknown): ReceivedGiftProposal | null {
  const given = new Map<string, unknown>(Object.entries(Object(value)))
  const text = (key: keyof typeof longest) => collapseWhitespace(given.get(key), longest[key])
  const giftName = text('giftName')
  if (!giftName) return null
  const reaction = text('reaction').toLowerCase()
  return {
    giftName,
    exactProduct: text('exactProduct'),
    brand: text('brand'),
    productFamily: text('productFamily'),
    variantDetail: text('variantDetail'),
    giverName: text('giverName'),
    reaction: isReceivedGiftReaction(reaction) ? reaction : '',
    notes: text('notes'),
  }
}

export const namedGifts = (values: readonly unknown[]) =>
  values.map(normaliseReceivedGiftProposal).filter((gift) => gift !== null)

/** How much of what somebody wrote about a birthday is read. */
export const longestText = 3000

/** How many gifts are found in it. */
export const mostGifts = 30
