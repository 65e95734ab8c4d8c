/*
 * Puts the page of one occasion together: header, summary, actions, gifts and the sheets that open
 * over them. The gifts are loaded once here and shared by the summary, the list and the sheets. An
 * archived occasion loses its ways to add, edit, finish and delete, and its owner gets a further
 * section instead. Saving is left to the hooks; this component passes their progress down as
 * disabled and read-only states.
 */
import { useQuery } from '@tanstack/react-query'
import { useNavigate } from '@tanstack/react-router'
import { GiftFinderCard } from '~/app/discovery/gift-finder/gift-finder-card'
import { upcomingOccasionGiftsQuery } from '~/app/planning/gifts/occasion-gifts'
import { useIsOwner } from '~/app/planning/households/use-is-owner'
import type { UpcomingOccasion } from '~/app/planning/plans/upcoming-occasions'
import type { Room } from '~/app/planning/records'
import { shownLater } from '~/app/ui/shown-later'
import { UpcomingOccasionFormSheet, useOccasionForm } from '../form/use-occasion-form'
import { useEndOccasion } from '../saving/use-end-occasion'
import { tellStillHasGifts } from '../saving/use-occasion-saving'
import { OccasionActions } from './occasion-actions'
import { OccasionGifts } from './occasion-gifts'
import { OccasionHeader } from './occasion-header'
import { OccasionSummary } from './occasion-summary'
import { useOccasionGiftSheets } from './use-occasion-gift-sheets'
import './occasion-plan.css'

/**
 * Imported on demand, as it is drawn only for the owner of a finished occasion.
 */
const FinishedOccasionAccess = shownLater(
  async () => (await import('~/app/sharing/occasion/finished-occasion-access')).FinishedOccasionAccess,
)

interface OccasionPlanProps {
  occasion: UpcomingOccasion
  rooms: Room[]
  /** It is being deleted, or that has failed. */
  onLeaving: (isLeaving: boolean) => void
}

export function OccasionPlan({ occasion, rooms, onLeaving }: OccasionPlanProps) {
  const navigate = useNavigate()
  const gifts = useQuery(upcomingOccasionGiftsQuery(occasion.household_id, occasion.id))
  const sheets = useOccasionGiftSheets(occasion, rooms, gifts.data)
  const form = useOccasionForm(occasion.household_id)
  const { ending, finish, remove } = useEndOccasion(occasion.household_id)
  // The one switch for a finished occasion. Header and list get undefined in place of their
  // callbacks, which removes the buttons, and a text takes the place of the actions.
  const isOver = !!occasion.archived_at
  const isOwner = useIsOwner()
  // Finishing also holds back adding gifts and makes the details read-only. Deleting disables only
  // the row of actions.
  const isFinishing = ending?.by === 'finishing'
  const edit = () => form.edit(occasion)

  async function leaveForGood() {
    // Stops before anything is marked as leaving, so with even one loaded gift the page stays as
    // it is and only the message appears.
    if (gifts.data?.length) return tellStillHasGifts()
    // Must come before the removal. The page then keeps the occasion in sight while its data
    // disappears, where it would otherwise say that it isn't available. After a success it stays
    // true until the next page is there; only a failure takes it back.
    onLeaving(true)
    // Back doesn't lead to an occasion that is gone.
    if (await remove(occasion)) await navigate({ to: '/all-plans', replace: true })
    else onLeaving(false)
  }

  // The sheets are drawn whether or not the occasion is over, so a form that is open when somebody
  // finishes it isn't torn down with the buttons.
  return (
    <div className="page with-gifts">
      <OccasionHeader
        name={occasion.name}
        onEdit={isOver ? undefined : edit}
        onAdd={isOver ? undefined : sheets.add}
        disabled={isFinishing}
      />
      {!isOver && <GiftFinderCard small />}
      <OccasionSummary occasion={occasion} gifts={gifts.data} />
      {isOver ? (
        <p className="text-small text-muted-foreground">
          This occurrence is finished and read-only. Bought gifts stay here for history, wrapping and returns.
          Unfinished gifts are handled from Needs sorting in All Plans.
        </p>
      ) : (
        <OccasionActions
          occasion={occasion}
          ending={ending?.by}
          disabled={form.saving || !!ending}
          onFinish={() => finish(occasion)}
          onEdit={edit}
          onDelete={leaveForGood}
        />
      )}
      <OccasionGifts
        occasion={occasion}
        rooms={rooms}
        gifts={gifts}
        onAdd={isOver ? undefined : sheets.add}
        onOpen={sheets.showDetails}
        disabled={isFinishing}
      />
      {isOver && isOwner && <FinishedOccasionAccess occasion={occasion} />}
      {sheets.details({ readOnly: isOver || isFinishing })}
      {sheets.forms}
      <UpcomingOccasionFormSheet {...form.sheet} />
    </div>
  )
}
