import { formatMoney } from '~/app/core/money/format-currency'
import { SquareGiftCard } from '~/app/planning/gift-card/square-gift-card'
import { recipientNames } from '~/app/planning/people/recipient-names'
import { effectiveItemTotal } from '~/app/planning/prices/effective-price'
import type { Item, Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import './occasion-gift-tile.css'

interface OccasionGiftTileProps {
  gift: Item
  rooms: Room[]
  onOpen: () => void
}

export function OccasionGiftTile({ gift, rooms, onOpen }: OccasionGiftTileProps) {
  const total = effectiveItemTotal(gift)
  return (
    <li>
      <SquareGiftCard
        name={gift.name}
        image={gift.image_reference ?? gift.image}
        price={total === null ? 'Price not set' : formatMoney(total)}
        onOpen={onOpen}
      />
      <div>
        <p className="line-clamp-2">{recipientNames(gift, rooms) || 'Unassigned'}</p>
        <Button variant="ghost" aria-label={`Manage ${gift.name}: Details`} onClick={onOpen}>
          Details
        </Button>
      </div>
    </li>
  )
}
