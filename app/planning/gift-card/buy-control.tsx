/*
 * Draws the two buttons that lead towards buying a gift, both steered by the state of one claim.
 * BuyControl is disabled while that state is checking or unavailable, claims the gift when it is
 * unclaimed, and reports it as bought when it is free or mine. RetailerLinkButton appears in those
 * last two states alone, so an unclaimed gift has to be claimed before its shop link shows.
 */
import { ExternalLink } from 'lucide-react'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { Button } from '~/app/ui/button'
import type { GiftClaim } from '../claims/use-gift-claim'
import { formatMarkBoughtLabel } from '../gifts/gift-type'
import type { Item } from '../records'

interface BuyControlProps {
  item: Item
  claim: GiftClaim
  /** Where the gift's name stands. */
  nameId: string
  form: 'short' | 'mark'
  onMarkBought?: (item: Item) => void
}

/** The next step towards buying a gift: first saying so, where a household buys together. */
export function BuyControl({ item, claim, nameId, form, onMarkBought }: BuyControlProps) {
  // A page that gives no handler offers no buying at all, not even the claim, and a bought gift
  // has no next step.
  if (!onMarkBought || item.status === 'bought') return null
  // The labels are alike from gift to gift, so each button points to the gift's name as its
  // description.
  const look = { variant: 'secondary', className: 'gift-buy', 'aria-describedby': nameId } as const
  switch (claim.state) {
    case 'checking':
      return (
        <Button {...look} disabled>
          Checking household…
        </Button>
      )
    case 'unavailable':
      return (
        <Button {...look} disabled>
          Buying status unavailable
        </Button>
      )
    case 'unclaimed':
      return (
        <Button {...look} busy={claim.isBusy && 'Reserving…'} onClick={claim.claim}>
          I’m buying this
        </Button>
      )
    case 'free':
    case 'mine':
      return (
        <Button {...look} onClick={() => onMarkBought(item)}>
          {formatMarkBoughtLabel(item.gift_type, form)}
        </Button>
      )
    // Theirs ends up here: no button, while ClaimBanner says that someone else is buying.
    default:
      return null
  }
}

/** Leads to the shop, once buying there can't double what somebody else buys. */
export function RetailerLinkButton({ item, claim }: { item: Item; claim: GiftClaim }) {
  const address = safeExternalUrl(item.retailer_url)
  if (!address || (claim.state !== 'free' && claim.state !== 'mine')) return null
  return (
    <Button asChild variant="ghost" size="icon" className="retailer-link">
      <a
        href={address}
        target="_blank"
        rel="noopener noreferrer"
        aria-label={`Open retailer for ${item.name}`}
      >
        <ExternalLink />
      </a>
    </Button>
  )
}
