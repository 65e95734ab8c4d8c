import type { Item } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import type { Buying } from './use-buying'

interface BuyButtonProps {
  gift: Item
  buying: Buying
  /** Where the gift's name stands. */
  nameId: string
  /** Says that one is buying the gift. */
  reserve: string
}

/** The next step towards buying a gift: first saying so, where a household buys together. */
export function BuyButton({ gift, buying: { claims, buy }, nameId, reserve }: BuyButtonProps) {
  const isUnclaimed = claims.stateOf(gift) === 'unclaimed'
  return (
    <Button
      variant={isUnclaimed ? 'outline' : 'secondary'}
      aria-describedby={nameId}
      disabled={isUnclaimed && !!claims.reservingId}
      busy={claims.reservingId === gift.id && 'Reserving…'}
      onClick={() => (isUnclaimed ? claims.reserve(gift) : buy(gift))}
    >
      {isUnclaimed ? reserve : 'Mark bought'}
    </Button>
  )
}
