import { HandHeart } from 'lucide-react'
import type { GiftClaim } from '../claims/use-gift-claim'
import './claim-banner.css'

/** Who in the household is buying a gift. */
export function ClaimBanner({ claim }: { claim: GiftClaim }) {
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
        <button type="button" disabled={claim.isBusy} onClick={claim.release}>
          {claim.isBusy ? 'Working…' : claim.state === 'mine' ? 'Release' : 'Clear claim'}
        </button>
      )}
    </div>
  )
}

export function formatClaim({ state }: GiftClaim) {
  if (state === 'mine') return 'You’re buying this'
  return state === 'theirs' ? 'Someone else is buying this' : null
}
