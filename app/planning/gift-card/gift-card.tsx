import type { ReactNode } from 'react'
import { useGiftDisplaySize } from '../gifts/gift-display'
import type { Item, Room } from '../records'
import { GiftGridCard } from './gift-grid-card'
import { GiftRow } from './gift-row'
import { GiftTile } from './gift-tile'

export interface GiftCardProps {
  item: Item
  /** The people whose names may be shown. */
  rooms?: readonly Room[]
  /** Its plan is over. */
  isPast?: boolean
  /** A `room` card is as large as this device shows gifts, a `list` card always a row. */
  variant?: 'list' | 'room'
  /** Names the people it is for in place of the shop. */
  showRecipients?: boolean
  /** What the page says of it besides. */
  fact?: ReactNode
  /** What the page does; a button appears for each that is given. */
  onMarkBought?: (item: Item) => void
  onActions?: (item: Item) => void
  onToggleProgress?: (item: Item, flag: 'delivered' | 'wrapped') => void
}

/** One gift in a list of gifts. */
export function GiftCard({ variant = 'list', ...card }: GiftCardProps) {
  return variant === 'room' ? <SizedCard {...card} /> : <GiftRow {...card} />
}

function SizedCard(card: GiftCardProps) {
  const size = useGiftDisplaySize()
  if (size === 'medium') return <GiftTile item={card.item} />
  return size === 'list' ? <GiftRow inRoom {...card} /> : <GiftGridCard {...card} />
}
