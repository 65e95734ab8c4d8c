/*
 * Draws the row of things that can be done with an occasion that isn't over: share, finish, edit
 * and delete. It holds no state and saves nothing itself; the parent passes in what is running and
 * gets a callback for each choice. Finishing and deleting go through a confirmation first, while
 * editing starts at once.
 */
import { CircleCheck, Pencil, Trash2 } from 'lucide-react'
import { useIsOwner } from '~/app/planning/households/use-is-owner'
import type { UpcomingOccasion } from '~/app/planning/plans/upcoming-occasions'
import { ShareOccasion } from '~/app/sharing/occasion/share-occasion'
import { Button } from '~/app/ui/button'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'

interface OccasionActionsProps {
  occasion: UpcomingOccasion
  /**
   * Picks the button whose icon gives way to the busy ring; undefined leaves both icons in place.
   */
  ending: 'finishing' | 'deleting' | undefined
  /**
   * Holds back finish, edit and delete together, so a second change can't be started here while
   * one runs. Sharing doesn't receive it.
   */
  disabled: boolean
  onFinish: () => void
  onEdit: () => void
  onDelete: () => void
}

/**
 * Finishing by hand is offered only to an occasion with neither a date nor a repeat. With either
 * of them the button is left out, not just disabled.
 */
export function OccasionActions({
  occasion: { id, name, occasion_date, recurrence_rule },
  ending,
  disabled,
  onFinish,
  onEdit,
  onDelete,
}: OccasionActionsProps) {
  const isOwner = useIsOwner()
  return (
    <div className="occasion-actions">
      {isOwner && <ShareOccasion occasionId={id} occasionName={name} />}
      {!occasion_date && recurrence_rule === 'none' && (
        <ConfirmDestructiveAction
          trigger={
            <Button variant="outline" disabled={disabled}>
              {ending === 'finishing' ? <span className="busy-ring" /> : <CircleCheck />}
              Finish occasion
            </Button>
          }
          title={`Finish ${name}?`}
          description="This archives the undated occasion now. Bought gifts stay in its history. Unfinished gifts move to Needs sorting, and their active Price Watches stop."
          confirmLabel="Finish occasion"
          onConfirm={onFinish}
        />
      )}
      <Button variant="outline" disabled={disabled} onClick={onEdit}>
        <Pencil />
        Edit occasion
      </Button>
      <ConfirmDestructiveAction
        trigger={
          <Button variant="outline" className="text-destructive" disabled={disabled}>
            {ending === 'deleting' ? <span className="busy-ring" /> : <Trash2 />}
            Delete
          </Button>
        }
        title={`Delete ${name}?`}
        description="This removes the occasion from All Plans. Saved gifts must be removed first."
        confirmLabel="Delete occasion"
        onConfirm={onDelete}
      />
    </div>
  )
}
