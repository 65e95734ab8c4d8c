/*
 * Lists archived and deleted people, with a button to restore each of them and one to delete them
 * for good. The planning view supplies the people to list, and also the active ones, against whom
 * each archived person is checked for the note in the delete dialog. The page binds both actions
 * to a person and hands them to the row, which runs them through its own guard. The way back leads
 * to the planner that fits the current planning mode.
 */
import { Link } from '@tanstack/react-router'
import { RotateCcw, Trash2 } from 'lucide-react'
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import { getRoomDeletionCountdown, tellApart } from '~/app/planning/people/person'
import { noteOnNamesake } from '~/app/planning/people/secrets'
import { getPlanningMode } from '~/app/planning/plans/planning-mode'
import type { Room } from '~/app/planning/records'
import { usePlanning } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { Loading } from '~/app/ui/page/loading'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { useOnce } from '~/app/ui/use-once'
import { usePersonLifecycle } from './use-person-lifecycle'

export function ArchivedPeoplePage() {
  // The same view feeds the list and the lifecycle hook, so restoring works with the active people
  // that this page knows.
  const planning = usePlanning()
  const lifecycle = usePersonLifecycle(planning)
  // Used by the bar at the top and again by the button of the empty state, so that both lead to
  // the same planner.
  const planner = usePlannerToReturnTo()
  return (
    <>
      <PageBar back={<BackLink to={planner.to}>{planner.name}</BackLink>} />
      <PageTitle eyebrow="Archive" title="Archived people">
        Deleted people stay here for 30 days before they are removed for good.
      </PageTitle>
      {planning.isLoading ? (
        <Loading label="Loading archived people" />
      ) : planning.archivedRooms.length === 0 ? (
        <EmptyState missing="person" title="Nothing archived">
          <p>People you archive or delete will appear here while they can still be restored.</p>
          <Button asChild variant="outline">
            <Link to={planner.to}>Back to {planner.name}</Link>
          </Button>
        </EmptyState>
      ) : (
        <ul className="divide-y divide-border border-y border-border">
          {planning.archivedRooms.map((room) => (
            <ArchivedPerson
              key={room.id}
              room={room}
              note={noteOnNamesake(room, planning.activeRooms)}
              onRestore={() => lifecycle.restore(room)}
              onDelete={() => lifecycle.deleteForGood(room)}
            />
          ))}
        </ul>
      )}
    </>
  )
}

/**
 * A mode other than 'birthday' leads to Christmas. `as const` keeps the paths as literal types, so
 * that the router's typed links can check them against the routes.
 */
function usePlannerToReturnTo() {
  return getPlanningMode() === 'birthday'
    ? ({ to: '/birthdays', name: 'Birthdays' } as const)
    : ({ to: '/christmas', name: 'Christmas' } as const)
}

interface ArchivedPersonProps {
  room: Room
  /** What else to know before they are deleted. */
  note: string
  onRestore: () => Promise<unknown>
  /**
   * Called only once the dialog is confirmed; restoring runs straight from the click.
   */
  onDelete: () => Promise<unknown>
}

function ArchivedPerson({ room, note, onRestore, onDelete }: ArchivedPersonProps) {
  // Restoring and deleting go through the same `once` and share `isBusy`, so the two buttons of a
  // person are disabled together. Each row has its own, which leaves the buttons of other people
  // alone.
  const [isBusy, once] = useOnce()
  // No countdown means that the person was archived and not deleted. With `daysLeft` at 12 the
  // line reads "Deleted. 12 days left to restore".
  const countdown = getRoomDeletionCountdown(room)
  return (
    <li className="flex items-center gap-3 py-row">
      <PersonAvatar room={room} />
      <div className="min-w-0 grow">
        <p className="text-gift font-bold">{tellApart(room)}</p>
        <p className="text-support text-muted-foreground">
          {countdown ? `Deleted. ${countdown.daysLeft} days left to restore` : 'Archived'}
        </p>
      </div>
      <div className="-mr-3 flex">
        <Button
          variant="ghost"
          size="icon"
          disabled={isBusy}
          aria-label={tellApart(room, `Restore ${room.name}`)}
          title="Restore"
          onClick={() => once(onRestore)}
        >
          <RotateCcw />
        </Button>
        <ConfirmDestructiveAction
          trigger={
            <Button
              variant="ghost"
              size="icon"
              disabled={isBusy}
              className="text-destructive"
              aria-label={tellApart(room, `Permanently delete ${room.name}`)}
              title="Delete permanently"
            >
              <Trash2 />
            </Button>
          }
          title={`Delete ${room.name} for good?`}
          description={`Their gifts will be removed too, unless a gift is shared with someone else still on your list. This cannot be undone. ${note}`}
          confirmLabel="Delete permanently"
          onConfirm={() => once(onDelete)}
        />
      </div>
    </li>
  )
}
