import type { ItemFormMode } from '../gift-form/item-form-payload'
import type { Item } from '../records'

/** What people are told once it is done, of the gift as it is then. */
export interface GiftWords {
  added: Word
  edited: Word
  /** Back to the ideas, or to what is still to buy. */
  moved: Word
  deleted: string
  delivered: string
  wrapped: string
  /** What didn't work, where the general words won't do. */
  failed?: string
}

export type Word = string | ((gift: Item) => string)

/** A gift that isn't bought leaves the stash. */
const inStash = (done: string) => (gift: Item) => (gift.status === 'bought' ? done : 'Moved to Gift Inbox')

const progress = { delivered: 'Delivery status updated', wrapped: 'Wrapping status updated' }

export const giftWords: Record<ItemFormMode, GiftWords> = {
  gift: {
    ...progress,
    added: 'Gift added',
    edited: 'Gift updated',
    moved: ({ status }) => (status === 'inspiration' ? 'Moved to Ideas' : 'Moved to To Buy'),
    deleted: 'Gift deleted',
  },
  stash: {
    ...progress,
    added: inStash('Added to stash'),
    edited: inStash('Stash gift updated'),
    moved: inStash('Stash gift updated'),
    deleted: 'Removed from stash',
  },
  expense: {
    ...progress,
    added: 'Expense added',
    edited: 'Expense updated',
    moved: 'Expense moved',
    deleted: 'Expense deleted',
    failed: "Couldn't update this expense",
  },
}
