/*
 * Decides by the state of a gift's claim whether the way to the shop is open. The link is held
 * back while the state is being checked, can't be known or belongs to someone else, and an
 * unclaimed gift has to be claimed first. The states and the actions behind the buttons come from
 * useGiftClaim, so once a claim changes there, this renders the matching case.
 */
import { ExternalLink } from 'lucide-react'
import type { ReactNode } from 'react'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { Button } from '~/app/ui/button'
import { type GiftClaim, useGiftClaim } from '../claims/use-gift-claim'
import { isHandmadeItem } from '../gifts/gift-type'
import type { Item } from '../records'
import '../claims/claim-box.css'

interface ProductLinkClaimGateProps {
  item: Item
  productUrl: string | null
}

/** Leads to the shop. Where a household buys together, people say first that they are buying the gift. */
export function ProductLinkClaimGate({ item, productUrl }: ProductLinkClaimGateProps) {
  // Has to stay above the early return, since React needs hooks to run in the same order on every
  // render.
  const claim = useGiftClaim(item, 'Reservation cleared')
  const address = safeExternalUrl(productUrl)
  // Without an address that passes the check there is nothing to guard, so the claim boxes are
  // left out as well.
  if (!address) return null
  switch (claim.state) {
    case 'checking':
      return <Paused>Checking household buying status…</Paused>
    // Not knowing is treated like a claim by someone else: the link stays closed, because opening
    // it could lead to a second purchase.
    case 'unavailable':
    case 'unknown':
      return (
        <div className="grid gap-2">
          <p role="alert" className="text-destructive">
            Buying status is unavailable. Refresh before opening the product page.
          </p>
          <Paused>Product link paused</Paused>
        </div>
      )
    // The way out is offered only where the claim says it can be released; otherwise the box
    // merely explains.
    case 'theirs':
      return (
        <ClaimBox title="Someone else is buying this gift">
          <p>The product link is paused to help prevent a duplicate household purchase.</p>
          {claim.canRelease && (
            <Button variant="outline" busy={claim.isBusy && 'Clearing…'} onClick={claim.release}>
              Clear reservation
            </Button>
          )}
        </ClaimBox>
      )
    case 'unclaimed':
      return (
        <ClaimBox title="Reserve before you shop">
          <p>Claim this gift first so another household member knows it is being handled.</p>
          <Button variant="outline" busy={claim.isBusy && 'Reserving…'} onClick={claim.claim}>
            I’m buying this
          </Button>
        </ClaimBox>
      )
    // Takes the caller's own claim and whatever state isn't named above, so a new state in
    // useGiftClaim would open the link unless it gets a case of its own.
    default:
      return (
        <div className="grid gap-2">
          {claim.state === 'mine' && <OwnClaim claim={claim} />}
          <Button asChild size="lg" variant="outline">
            <a href={address} target="_blank" rel="noopener noreferrer">
              {isHandmadeItem(item) ? 'Open reference / materials link' : 'Open product page'}
              <ExternalLink />
            </a>
          </Button>
        </div>
      )
  }
}

/**
 * A disabled button in place of the link, so the page holds no address to follow while it is
 * paused.
 */
const Paused = ({ children }: { children: ReactNode }) => (
  <Button size="lg" variant="outline" className="w-full" disabled>
    {children}
  </Button>
)

const ClaimBox = ({ title, children }: { title: string; children: ReactNode }) => (
  <div className="claim-box grid justify-items-start gap-2">
    <p className="font-bold">{title}</p>
    {children}
  </div>
)

const OwnClaim = ({ claim }: { claim: GiftClaim }) => (
  <div className="flex min-h-11 items-center justify-between gap-4">
    <p role="status" className="font-bold">
      You’re buying this
    </p>
    {claim.canRelease && (
      <Button size="sm" variant="ghost" busy={claim.isBusy && 'Releasing…'} onClick={claim.release}>
        Release
      </Button>
    )}
  </div>
)
