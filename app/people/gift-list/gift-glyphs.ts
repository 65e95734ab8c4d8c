/** The parcel of each status in its colour, for words that stand on paper. */
export const GIFT_GLYPHS = {
  inspiration: { stage: 'idea', className: 'text-idea' },
  need_to_get: { stage: 'to-buy', className: 'text-to-buy' },
  bought: { stage: 'bought', className: 'text-bought' },
} as const
