/*
 * Shows how far a bought gift has come, as buttons or, when readOnly, as plain text. stepsOf picks
 * the steps that fit the gift, and each is drawn from the steps table and the gift's own field of
 * that name. No state is kept here: a press reports the step and its wished value through
 * onToggle.
 */
import { Check, Gift, Package, ShoppingBag } from 'lucide-react'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { isHandmadeItem } from '../gifts/gift-type'
import type { Item } from '../records'
import { needsWrapping } from '../wrapping/wrapping'
import '../gift-card/progress-toggle.css'

/**
 * The keys are also the field names read by item[step], so a new step needs a field of the same
 * name on Item.
 */
const steps = {
  ordered: { label: 'Ordered', Icon: ShoppingBag },
  delivered: { label: 'Delivered', Icon: Package },
  wrapped: { label: 'Wrapped', Icon: Gift },
}

type GiftStep = keyof typeof steps

interface GiftProgressTogglesProps {
  item: Item
  onToggle: (step: GiftStep, on: boolean) => void
  readOnly?: boolean
}

/** What happened to a gift since it was bought. */
export function GiftProgressToggles({ item, onToggle, readOnly }: GiftProgressTogglesProps) {
  return (
    <div className="gift-progress">
      {stepsOf(item).map((step) => {
        const isOn = item[step]
        const { label } = steps[step]
        const Icon = isOn ? Check : steps[step].Icon
        // Plain text can't carry aria-pressed, so a hidden "yes" or "no" tells screen readers the
        // state.
        return readOnly ? (
          <span key={step} className="progress-step" data-on={isOn || undefined}>
            {isOn && <Check />}
            {label}
            <span className="sr-only">: {isOn ? 'yes' : 'no'}</span>
          </span>
        ) : (
          <Button
            key={step}
            variant="outline"
            className="progress-toggle"
            data-on={isOn ? step : undefined}
            aria-pressed={isOn}
            onClick={() => onToggle(step, !isOn)}
          >
            <Icon />
            {label}
          </Button>
        )
      })}
      {!needsWrapping(item) && <Badge variant="outline">No wrapping needed</Badge>}
    </div>
  )
}

function stepsOf(item: Item): GiftStep[] {
  const wrapping: GiftStep[] = needsWrapping(item) ? ['wrapped'] : []
  // A handmade gift that needs no wrapping has no steps at all, which leaves just the badge.
  if (isHandmadeItem(item)) return wrapping
  // Delivered joins in once either flag is set: first Ordered and Wrapped, then Ordered, Delivered
  // and Wrapped. Testing delivered too keeps it within reach when ordered is cleared.
  return item.ordered || item.delivered ? ['ordered', 'delivered', ...wrapping] : ['ordered', ...wrapping]
}
