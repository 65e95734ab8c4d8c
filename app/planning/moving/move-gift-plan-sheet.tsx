/*
 * Lets somebody pick another plan for a gift and moves it there with a backend procedure. The
 * choices are built from the household's people and upcoming occasions; one with an obstacle is
 * shown but can't be picked. A move runs inside inTurn and sends the revision of the gift it gets
 * there. Success ends in finish, which refreshes the lists and closes the sheet. After a failure
 * the gift is read again, to see whether it moved after all or what the next try has to start
 * from.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { Cake, CalendarHeart, TreePine } from 'lucide-react'
import { useState } from 'react'
import { call } from '~/app/core/backend/data'
import { localDateString } from '~/app/core/calendar/local-date'
import { throwIfIntegrityConflict } from '~/app/core/data-integrity/data-integrity'
import { isMissing } from '~/app/core/network/is-missing'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { ChoiceRow, ChoiceRows } from '~/app/ui/choices/choice-rows'
import { FieldError } from '~/app/ui/fields/field-error'
import { toast } from '~/app/ui/notices/toast'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { useHoldSheet } from '../forms/hold-sheet'
import { SaveFooter } from '../forms/save-footer'
import { GiftSheet } from '../forms/saving-sheet'
import { showGift } from '../gifts/gift-lists'
import { fetchGift } from '../gifts/read-gifts'
import { roomsQueryOptions } from '../people/read-people'
import { allUpcomingOccasionsQuery } from '../plans/upcoming-occasions'
import type { Item } from '../records'
import { inTurn } from '../saving/in-turn'
import { itemPlanKey, listPlanChoices, type PlanChoice, planDestinationKey } from './plan-destinations'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    /**
     * The answer is the name of the plan, which goes into the success notice.
     */
    move_gift_to_plan: string
  }
}

interface MoveGiftPlanSheetProps {
  /** The gift to move; the sheet is open as long as there is one. */
  item: Item | null
  onOpenChange: (open: boolean) => void
}

/** Moves a gift to Christmas, a birthday or another occasion, with everything that is known of it. */
export function MoveGiftPlanSheet({ item, onOpenChange }: MoveGiftPlanSheetProps) {
  return (
    <GiftSheet item={item} onOpenChange={onOpenChange}>
      {(gift) => <PlanChoices key={gift.id} item={gift} onClose={() => onOpenChange(false)} />}
    </GiftSheet>
  )
}

function PlanChoices({ item, onClose }: { item: Item; onClose: () => void }) {
  // Kept as state because a failed move replaces it with the gift read afterwards, while the item
  // prop may still be the old one. The key on the gift's id makes another gift start afresh.
  const [gift, setGift] = useState(item)
  const queryClient = useQueryClient()
  const rooms = useQuery(roomsQueryOptions(item.household_id))
  const occasions = useQuery(allUpcomingOccasionsQuery(item.household_id))
  const [chosen, setChosen] = useState<PlanChoice | null>(null)
  const [isMoving, setMoving] = useState(false)
  const [problem, setProblem] = useState<string | null>(null)
  // Both lists are needed to build the choices, so one that is missing is enough to show the error
  // and block the button.
  const hasFailed = [rooms, occasions].some(isMissing)
  useHoldSheet(isMoving)

  async function move() {
    if (!chosen) return
    setMoving(true)
    setProblem(null)
    try {
      const moved = await inTurn(gift, async (now) => {
        const { destination } = chosen
        // Only the field that belongs to the chosen kind is filled: an occasion sends its id and
        // no year, a birthday its year if it has one and no id, and Christmas sends null for both.
        const label = await call('move_gift_to_plan', {
          _item_id: now.id,
          _expected_updated_at: now.updated_at,
          _plan: destination.kind,
          _occasion_id: destination.kind === 'occasion' ? destination.occasionId : null,
          _birthday_year: (destination.kind === 'birthday' && destination.year) || null,
        }).catch((error) => throwIfIntegrityConflict(error, 'gift'))
        // The move is done at this point. If the gift can't be read back, the one from before is
        // returned, so that a failed read isn't reported as a failed move.
        toast.success(`Moved to ${label}`)
        return fetchGift(now.id).catch(() => now)
      })
      finish(moved)
    } catch (error) {
      // The next try is about the gift as it is then.
      const latest = await fetchGift(gift.id).catch(() => gift)
      // The call can fail although the move went through, so the plan the gift is in now decides.
      // If reading it failed too, latest is the gift as it was before, and it is compared in the
      // same way.
      if (itemPlanKey(latest) === planDestinationKey(chosen.destination)) {
        // Only the answer was lost.
        toast.success(`Moved to ${chosen.label}`)
        return finish(latest)
      }
      setProblem(describeRecoveryAction(error, 'The gift was not moved. Try again.', { mayHaveSaved: true }))
      // The rows are built from this state as well, so the choices follow the gift as it was just
      // read, not only the revision sent next.
      setGift(latest)
      setMoving(false)
    }
  }

  function finish(moved: Item) {
    showGift(queryClient, moved)
    // Keys are matched by their first part, so ['planning'] covers every query that starts with
    // it. Nothing waits for the refetching, and the sheet closes at once.
    for (const root of listsOfGifts) void queryClient.invalidateQueries({ queryKey: [root] })
    onClose()
  }

  return (
    <>
      <SheetHeader>
        <SheetTitle>Move to another plan</SheetTitle>
        <SheetDescription>
          Choose a new plan for “{item.name}”. Your saved gift details stay with it.
        </SheetDescription>
      </SheetHeader>
      {hasFailed && <FieldError>Couldn't load your plans. Close this sheet and try again.</FieldError>}
      {!hasFailed && rooms.data && occasions.data ? (
        <ChoiceRows aria-label="Choose destination plan" disabled={isMoving}>
          {listPlanChoices(gift, rooms.data, occasions.data, localDateString()).map(
            ({ destination, label, obstacle }) => (
              <ChoiceRow
                key={planDestinationKey(destination)}
                chosen={
                  !!chosen && planDestinationKey(chosen.destination) === planDestinationKey(destination)
                }
                description={obstacle}
                disabled={!!obstacle}
                className="disabled:opacity-100"
                onClick={() => {
                  // A problem is about the try before, so it goes as soon as another row is
                  // picked.
                  setChosen({ destination, label })
                  setProblem(null)
                }}
              >
                <span className={`flex items-center gap-2 ${obstacle ? 'opacity-50' : ''}`}>
                  {icons[destination.kind]}
                  {label}
                </span>
              </ChoiceRow>
            ),
          )}
        </ChoiceRows>
      ) : (
        !hasFailed && <p role="status">Finding your plans…</p>
      )}
      <SaveFooter
        label="Move gift"
        busy={isMoving && 'Moving…'}
        disabled={!chosen || hasFailed}
        onSave={move}
        onCancel={onClose}
        cancelDisabled={isMoving}
      >
        {problem && <FieldError className="mt-0">{problem}</FieldError>}
      </SaveFooter>
    </>
  )
}

/**
 * The keys have to match the kinds of destination, by which the rows look up their icon.
 */
const icons = { christmas: <TreePine />, birthday: <Cake />, occasion: <CalendarHeart /> }

/**
 * First parts of the query keys that finish marks as stale. A list of gifts cached under another
 * one isn't refreshed by a move until that is added here.
 */
const listsOfGifts = ['planning', 'upcoming-occasion-gifts', 'needs-sorting', 'price-watch-list']
