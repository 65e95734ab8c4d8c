/*
 * Lists a household's upcoming occasions and lets people add, edit and delete them. The planning
 * space gives the household id that the other queries, the form and the deletion work with; until
 * it is there, nothing can be added. The section shows a load failure, a loading notice, an empty
 * notice or the list, tried in that order. Editing opens the form sheet, while deleting first puts
 * the occasion into state for the dialog, and only confirming there starts the removal.
 */
import { useQuery } from '@tanstack/react-query'
import { Plus } from 'lucide-react'
import { useState } from 'react'
import { localDateString } from '~/app/core/calendar/local-date'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { isMissing } from '~/app/core/network/is-missing'
import { changeVersionQuery } from '~/app/planning/change-version'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { type UpcomingOccasion, upcomingOccasionsQuery } from '~/app/planning/plans/upcoming-occasions'
import { Button } from '~/app/ui/button'
import { LoadError } from '~/app/ui/notices/load-error'
import { ConfirmDialog } from '~/app/ui/overlays/confirm-destructive-action'
import { Section } from '~/app/ui/page/section'
import { UpcomingOccasionFormSheet, useOccasionForm } from '../form/use-occasion-form'
import { useEndOccasion } from '../saving/use-end-occasion'
import { UpcomingOccasionRow } from './upcoming-occasion-row'

/** The household's occasions still to come, and everything that is done about them in a list. */
export function UpcomingOccasions() {
  // One date serves both the query and the distances in the rows, so the two agree on what today
  // is.
  const today = localDateString(useCurrentLocalDate())
  const space = useQuery(planningSpaceQuery)
  const householdId = space.data?.household.id
  const occasions = useQuery(upcomingOccasionsQuery(householdId, today))
  // Called for the query's own effect: its result isn't read here.
  useQuery(changeVersionQuery(householdId))
  const form = useOccasionForm(householdId)
  // `ending` is state of this one use of the hook, so it tells of deletions started from this list
  // and not of those started elsewhere.
  const { ending, remove } = useEndOccasion(householdId)
  // Holds the whole occasion, as the dialog needs its name and `remove` needs its ids. Null keeps
  // the dialog closed.
  const [toDelete, askToDelete] = useState<UpcomingOccasion | null>(null)
  // The space comes first because the occasions are read for its household. Trying again fetches
  // only the query found here.
  const failed = [space, occasions].find(isMissing)
  return (
    <Section
      title="Upcoming occasions"
      controls={
        <Button variant="outline" narrow disabled={!householdId} onClick={form.add}>
          <Plus />
          Add occasion
        </Button>
      }
    >
      {failed ? (
        <LoadError title="Upcoming occasions couldn't load" onRetry={() => failed.refetch()}>
          Your saved plans have not been changed. Try again when your connection is available.
        </LoadError>
      ) : !occasions.data ? (
        <p role="status" className="text-muted-foreground">
          Loading upcoming occasions…
        </p>
      ) : occasions.data.length === 0 ? (
        <>
          <p>No upcoming occasions yet.</p>
          <p className="text-small text-muted-foreground">
            Weddings, anniversaries and other celebrations can live here.
          </p>
        </>
      ) : (
        <ul aria-label="Upcoming occasions list" className="divide-y divide-border">
          {occasions.data.map((occasion) => (
            <UpcomingOccasionRow
              key={occasion.id}
              occasion={occasion}
              today={today}
              isBusy={form.saving || !!ending}
              isBeingDeleted={ending?.id === occasion.id}
              onEdit={() => form.edit(occasion)}
              onDelete={() => askToDelete(occasion)}
            />
          ))}
        </ul>
      )}
      <UpcomingOccasionFormSheet {...form.sheet} />
      <ConfirmDialog
        open={!!toDelete}
        onOpenChange={(open) => open || askToDelete(null)}
        title={`Delete ${toDelete?.name ?? 'occasion'}?`}
        description="This removes the occasion from All Plans. This cannot be undone."
        confirmLabel="Delete occasion"
        onConfirm={() => toDelete && remove(toDelete)}
      />
    </Section>
  )
}
