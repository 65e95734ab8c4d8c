import { createContext, useContext } from 'react'
import type { Item } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import type { Buying } from './use-buying'

/** Gives the buttons of a list what they do, so that a long list stays as it is when that changes. */
export const BuyingContext = createContext<Buying['steps'] | null>(null)

interface BuyButtonProps {
  gift: Item
  /** Where the gift's name stands. */
  nameId: string
  /** What the list says that one of them costs, where it knows better than the gift. */
  price?: number | null | undefined
  /** Says that one is buying the gift. */
  reserve: string
  /** What that does. */
  reserved: string
}

/** The next step towards buying a gift: first saying so, where a household buys together. */
export function BuyButton({ gift, nameId, price, reserve, reserved }: BuyButtonProps) {
  const steps = useContext(BuyingContext)
  if (!steps) return null
  const { claims, buy } = steps
  const isUnclaimed = claims.stateOf(gift) === 'unclaimed'
  return (
    <Button
      variant={isUnclaimed ? 'outline' : 'secondary'}
      aria-describedby={nameId}
      disabled={isUnclaimed && !!claims.reservingId}
      busy={claims.reservingId === gift.id && 'Reserving…'}
      onClick={() => (isUnclaimed ? claims.reserve(gift, reserved) : buy(gift, price))}
    >
      {isUnclaimed ? reserve : 'Mark bought'}
    </Button>
  )
}

/** Tells that one has said so. */
export function OwnClaim({ gift }: { gift: Item }) {
  const isMine = useContext(BuyingContext)?.claims.stateOf(gift) === 'mine'
  return isMine && <span>You’re buying this</span>
}
