/*
 * Turns the state of a claim into a line of text, with a button to give the claim up where the
 * claim allows it. ClaimBanner gets its words from formatClaim, which GiftTile uses as well for
 * its note.
 */
import { HandHeart } from 'lucide-react'
import type { GiftClaim } from '../claims/use-gift-claim'
import './claim-banner.css'

interface ClaimBannerProps {
  claim: GiftClaim
  /** Where the gift's name stands, among other gifts. */
  nameId?: string
}

/** Who in the household is buying a gift. */
export function ClaimBanner({ claim, nameId }: ClaimBannerProps) {
  // This has to come before formatClaim, which returns null for unavailable and would leave the
  // warning out.
  if (claim.state === 'unavailable') {
    return (
      <p role="alert" className="claim-banner">
        Buying status unavailable. Refresh before purchasing this gift.
      </p>
    )
  }
  const words = formatClaim(claim)
  if (!words) return null
  return (
    <div className="claim-banner">
      <HandHeart />
      <span role="status">{words}</span>
      {claim.canRelease && (
        <button type="button" aria-describedby={nameId} disabled={claim.isBusy} onClick={claim.release}>
          {claim.isBusy ? 'Working…' : claim.state === 'mine' ? 'Release' : 'Clear claim'}
        </button>
      )}
    </div>
  )
}

/**
 * Null means there is nothing to say, as for free, unclaimed or checking.
 */
export function formatClaim({ state }: GiftClaim) {
  if (state === 'mine') return 'You’re buying this'
  return state === 'theirs' ? 'Someone else is buying this' : null
}
