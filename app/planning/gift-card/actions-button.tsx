import { Ellipsis } from 'lucide-react'
import { Button } from '~/app/ui/button'
import type { GiftClaim } from '../claims/use-gift-claim'
import type { Item } from '../records'

interface ActionsButtonProps {
  item: Item
  claim: GiftClaim
  onActions?: (item: Item) => void
}

/** Opens what else can be done with a gift, unless somebody else is buying it. */
export function ActionsButton({ item, claim, onActions }: ActionsButtonProps) {
  if (!onActions || ['checking', 'unavailable', 'theirs'].includes(claim.state)) return null
  return (
    <Button
      variant="ghost"
      size="icon"
      className="gift-actions text-muted-foreground"
      aria-label={`More actions for ${item.name}`}
      onClick={() => onActions(item)}
    >
      <Ellipsis />
    </Button>
  )
}
