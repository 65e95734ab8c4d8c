/*
 * Shows the stages of one gift as a ticked list and, where open.give allows it, the button that
 * marks it as given or takes that back. buildGiftJourney works the stages out from the item on
 * each render, so they are not stored here. A click has the gift's tags rewritten through
 * useGiftSaving, and the panel shows the new stage once it gets the changed item. The reaction can
 * be chosen only while the gift counts as given.
 */
import { Check } from 'lucide-react'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { Section } from '~/app/ui/page/section'
import { useOnce } from '~/app/ui/use-once'
import { getReturnStage } from '../gifts/return-stage'
import { setGivenTag } from '../gifts/tags'
import { hasHidingPlace } from '../hiding-places/held-gift'
import type { OpenSteps } from '../past-gifts/past-gifts'
import type { Item } from '../records'
import { useGiftSaving } from '../saving/use-gift-saving'
import { buildGiftJourney, type GiftJourney } from './gift-journey'
import { GiftReactionSelect } from './gift-reaction-select'
import './gift-journey-panel.css'

interface GiftJourneyPanelProps {
  item: Item
  /**
   * Its two flags are used apart: isPast changes how the stages are worked out, give decides
   * whether the last step is offered. A past gift can therefore still be marked as given.
   */
  open: OpenSteps
}

/** The way of a gift from idea to given, with its last step. */
export function GiftJourneyPanel({ item, open }: GiftJourneyPanelProps) {
  // For a past gift, being bought is enough to be ready, and its hiding place no longer counts.
  const journey = buildGiftJourney(item, open.isPast)
  return (
    <Section title="Gift journey" controls={<Badge variant="secondary">{journey.label}</Badge>}>
      <div className="gift-journey">
        <p className="text-small text-muted-foreground">
          From idea to given without losing track of what happens next.
        </p>
        <ol className="journey-steps">
          {journey.steps.map(({ key, label, complete }) => (
            <li key={key} data-complete={complete}>
              {complete && <Check />}
              {label}
              {complete && <span className="sr-only">: done</span>}
            </li>
          ))}
        </ol>
        {!open.isPast && hasHidingPlace(item) && (
          <p>
            Hidden / stored: <strong>{item.storage_location}</strong>
          </p>
        )}
        {open.give ? (
          <LastStep item={item} journey={journey} />
        ) : (
          <p className="text-muted-foreground">
            This past gift journey is kept read-only as part of your gift memory.
          </p>
        )}
      </div>
    </Section>
  )
}

/**
 * Taking "given" back stays possible whatever the return stage, because the button is disabled
 * only for a gift that is neither given nor can be.
 */
function LastStep({
  item,
  journey: { isReady, isGiven, isHandedOver },
}: {
  item: Item
  journey: GiftJourney
}) {
  const gifts = useGiftSaving(item.household_id)
  const [isBusy, once] = useOnce()
  // At the stage 'needed' a gift can still be given. Any other value blocks the button even if the
  // gift is ready, and picks the message about returning.
  const isReturning = getReturnStage(item) !== 'needed'
  const canGive = isReady && !isReturning

  // The new tags are worked out from those that gifts.change passes in, not from the item of this
  // render. Both the direction and the notice depend on isGiven, which also requires the gift to
  // be ready.
  const toggle = () =>
    gifts.change(
      item,
      ({ tags }) => ({ tags: setGivenTag(tags, !isGiven) }),
      isGiven ? 'Gift moved back to Ready' : 'Gift marked as Given',
      { failed: "Couldn't update the gift journey" },
    )

  return (
    <>
      <Button
        size="lg"
        variant={canGive && !isGiven ? 'default' : 'outline'}
        className="w-full"
        busy={isBusy && 'Updating…'}
        disabled={!isGiven && !canGive}
        onClick={() => once(toggle)}
      >
        {isGiven ? 'Mark as not given' : 'Mark as given'}
      </Button>
      {isGiven && <GiftReactionSelect item={item} />}
      {isHandedOver && !isGiven && (
        <p className="text-support text-muted-foreground">
          Its day is over, so this gift counts as handed over. Mark it as given to note how it went.
        </p>
      )}
      {!isGiven && !canGive && (
        <p className="text-support text-muted-foreground">
          {isReturning
            ? "This gift has entered the return process, so it can't be marked as given."
            : 'Mark the gift as bought, arrived and wrapped before finishing the journey.'}
        </p>
      )}
    </>
  )
}
