import { Share2 } from 'lucide-react'
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { usePagePanel } from '~/app/ui/overlays/use-page-panel'
import { isTyping } from '~/app/ui/typed/typed-words'
import type { PlanAddress } from '../plan-address'
import { WaitingSuggestions } from './waiting-suggestions'
import './plan-share.css'

const PlanSharePanel = openedLater(async () => (await import('./plan-share-panel')).PlanSharePanel)

interface CompactPlanSharePanelProps {
  address: PlanAddress
  planLabel: string
}

/** A round button above a plan, which opens its sharing below. What was begun there stays while its button closes it. */
export function CompactPlanSharePanel({ address, planLabel }: CompactPlanSharePanelProps) {
  const [isOpen, setOpen] = useState(false)
  const [visit, setVisit] = useState(0)
  usePagePanel(isOpen, () => {
    setOpen(false)
    // Words that were typed are offered, as those of a sheet are.
    if (isTyping()) setVisit(visit + 1)
  })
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
      <PlanSharePanel key={visit} open={isOpen} address={address} planLabel={planLabel} />
    </div>
  )
}
