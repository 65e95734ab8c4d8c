import { Share2 } from 'lucide-react'
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { openedLater } from '~/app/ui/overlays/opened-later'
import type { PlanAddress } from '../plan-address'
import { WaitingSuggestions } from './waiting-suggestions'
import './plan-share.css'

const PlanSharePanel = openedLater(async () => (await import('./plan-share-panel')).PlanSharePanel)

interface CompactPlanSharePanelProps {
  address: PlanAddress
  planLabel: string
}

/** A round button above a plan, which opens its sharing below. What was begun there stays while it is closed. */
export function CompactPlanSharePanel({ address, planLabel }: CompactPlanSharePanelProps) {
  const [isOpen, setOpen] = useState(false)
  return (
    <div data-compact-plan-share className="plan-share">
      {!isOpen && <WaitingSuggestions address={address} />}
      <Button
        variant="outline"
        size="icon"
        aria-label={isOpen ? 'Close sharing' : 'Share plan'}
        title={isOpen ? undefined : 'Share plan'}
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        <Share2 />
      </Button>
      <PlanSharePanel open={isOpen} address={address} planLabel={planLabel} />
    </div>
  )
}
