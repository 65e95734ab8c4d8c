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
  if (claim.state !== 'mine' && claim.state !== 'theirs') return null
  const isMine = claim.state === 'mine'
  return (
    <div className="claim-banner">
      <HandHeart />
      <span role="status">{isMine ? 'You’re buying this' : 'Someone else is buying this'}</span>
      {claim.canRelease && (
        <button type="button" disabled={claim.isBusy} onClick={claim.release}>
          {claim.isBusy ? 'Working…' : isMine ? 'Release' : 'Clear claim'}
        </button>
      )}
    </div>
  )
}
