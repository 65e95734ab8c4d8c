/*
 * Lists the gifts ready to wrap, each with its own button, and offers ticks and a shared button
 * once there are several. It keeps no state of its own: everything comes from the `wrapping`
 * object, and each click goes back to it. While anything is being saved, the controls in the list
 * wait.
 */
import { Link } from '@tanstack/react-router'
import { Gift } from 'lucide-react'
import { useId } from 'react'
import { countOf } from '~/app/core/text/count-of'
import { Button } from '~/app/ui/button'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { BatchBar } from '~/app/ui/page/batch-bar'
import { Section } from '~/app/ui/page/section'
import { GiftPhotoLink } from '../gift-card/gift-link'
import { HidingPlace } from '../gift-card/hiding-place'
import { recipientsAndOccasion } from '../people/recipient-names'
import { getPlanName, getPlanPath } from '../plans/plan-timing'
import type { PlanningMode } from '../plans/planning-mode'
import type { Item, Room } from '../records'
import type { useWrapping } from './use-wrapping'
import '../gift-card/gift-row.css'
import './wrapping-pile.css'

/**
 * Taken from the hook's own return value, so a change there shows up here as a type error.
 */
type Wrapping = ReturnType<typeof useWrapping>

interface WrappingPileProps {
  wrapping: Wrapping
  people: Room[]
  /** The name of a gift's plan. */
  planOf: (gift: Item) => string
  /**
   * Used for the way back to the plan, and for a gift's label where no recipient or occasion is
   * known.
   */
  mode: PlanningMode
}

/** The gifts ready to wrap, to be worked off one by one or several together. */
export function WrappingPile({ wrapping, people, planOf, mode }: WrappingPileProps) {
  const { pile, selected, busy, wrappedHereCount } = wrapping
  // One gift being saved holds up the whole pile. `useWrapping` remembers the next gift by its
  // place, and places shift when another gift leaves.
  const isBusy = busy.length > 0
  // A single gift needs no ticks. The batch bar depends on `selected` instead: if two ticked gifts
  // are saved and one fails, that one loses its checkbox but can still be retried from the bar.
  const hasSeveral = pile.length > 1
  return (
    <Section
      title={pile.length > 0 ? `${countOf(pile.length, 'gift')} ready to wrap` : 'Wrapping pile cleared'}
      controls={
        hasSeveral && (
          <Button variant="ghost" className="-mr-[16px]" disabled={isBusy} onClick={wrapping.tickAllOrNone}>
            {selected.length === pile.length ? 'Clear' : 'Select all'}
          </Button>
        )
      }
    >
      <p className="text-small text-muted-foreground">
        {wrappedHereCount > 0 && `${wrappedHereCount} wrapped in this session. `}
        Only bought gifts that are already with you appear here.
      </p>
      {hasSeveral && (
        // It keeps its room, so that no gift moves away under the thumb that ticks it.
        <p className={`helper-line text-small ${selected.length > 0 ? 'invisible' : ''}`}>
          Tick several gifts below if you want to update a wrapping batch together.
        </p>
      )}
      {pile.length === 0 && <NothingToWrap mode={mode} />}
      <ul className="mt-heading">
        {pile.map((gift) => (
          <li key={gift.id}>
            <GiftToWrap
              gift={gift}
              label={recipientsAndOccasion(gift, people, planOf) || `${getPlanName(mode)} gift`}
              wrapping={wrapping}
            />
          </li>
        ))}
      </ul>
      {selected.length > 0 && (
        <BatchBar>
          <Button size="lg" busy={isBusy && 'Updating…'} onClick={wrapping.wrapSelected}>
            {`Mark ${countOf(selected.length, 'gift')} wrapped`}
          </Button>
        </BatchBar>
      )}
    </Section>
  )
}

/**
 * Stands for both cases, a pile worked off and one that never had a gift.
 */
function NothingToWrap({ mode }: { mode: PlanningMode }) {
  return (
    <EmptyState missing="gifts" title="You’re all caught up." className="mt-heading">
      <p>Bought gifts will appear here when they're delivered or already in your hands.</p>
      <Button asChild variant="outline">
        <Link to={getPlanPath(mode)}>Back to {getPlanName(mode)}</Link>
      </Button>
    </EmptyState>
  )
}

interface GiftToWrapProps {
  gift: Item
  /** Who it is for. */
  label: string
  wrapping: Wrapping
}

function GiftToWrap({ gift, label, wrapping }: GiftToWrapProps) {
  // `selected` and `next` hold the very objects of `pile`, which is why comparing by identity
  // works below. Copying gifts on the way here would untick them all. `next` is undefined until a
  // gift has been wrapped: after the third of five has left, it is the one now in third place, and
  // after the last it is the new last.
  const { pile, selected, busy, next } = wrapping
  // Disables each row, while only the rows whose id is in `busy` read "Updating…".
  const isBusy = busy.length > 0
  // Each button says the same "Mark wrapped", so this id ties it to the gift's name for screen
  // readers.
  const nameId = useId()
  // `data-next` is undefined rather than false, because React would write false out as text and
  // the attribute would then be present on each row.
  return (
    <article className="gift-row wrapping-gift" aria-labelledby={nameId}>
      {pile.length > 1 && (
        <Checkbox
          covers
          aria-label={`Select ${gift.name}`}
          checked={selected.includes(gift)}
          disabled={isBusy}
          onChange={() => wrapping.tick(gift)}
        />
      )}
      <GiftPhotoLink item={gift}>
        <Gift />
      </GiftPhotoLink>
      <div>
        <p className="text-support text-muted-foreground">{label}</p>
        <h3 id={nameId} className="gift-name">
          {gift.name}
        </h3>
        <HidingPlace item={gift} />
        <Button
          variant="secondary"
          aria-describedby={nameId}
          data-next={gift === next || undefined}
          busy={busy.includes(gift.id) && 'Updating…'}
          disabled={isBusy}
          onClick={() => wrapping.wrap(gift)}
        >
          Mark wrapped
        </Button>
      </div>
    </article>
  )
}
