/*
 * Draws one gift of an occasion as a list item, with its recipients beneath it or 'Unassigned'
 * when there are no names.
 */
import { GiftTile } from '~/app/planning/gift-card/gift-tile'
import { recipientNames } from '~/app/planning/people/recipient-names'
import type { Item, Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import './occasion-gift-tile.css'

interface OccasionGiftTileProps {
  gift: Item
  rooms: Room[]
  /**
   * The tile and the Details button both call it, so either way leads to the same place.
   */
  onOpen: () => void
}

export function OccasionGiftTile({ gift, rooms, onOpen }: OccasionGiftTileProps) {
  return (
    <li>
      <GiftTile item={gift} onOpen={onOpen} />
      <div>
        <p className="line-clamp-2">{recipientNames(gift, rooms) || 'Unassigned'}</p>
        <Button variant="ghost" aria-label={`Manage ${gift.name}: Details`} onClick={onOpen}>
          Details
        </Button>
      </div>
    </li>
  )
}
