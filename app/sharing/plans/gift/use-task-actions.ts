/*
 * Supplies the handlers of the task rows and the flag that tells whether one is being saved. Each
 * handler describes its work as a `TaskAction`, and `run` carries it out: send the change, refresh
 * what it touches, then tell the reader how it went. All four share one `useOnce`, so a save of
 * one kind also holds up the others.
 */
import { useMemo } from 'react'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { getNextReturnStage } from '~/app/planning/gifts/return-stage'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import {
  assignResponsibility,
  completeWrappingResponsibility,
  type GiftResponsibility,
  progressReturnResponsibility,
  type ResponsibilityTaskKind,
  toggleNeedsHelp,
} from '../gift-tasks'
import { sayNotRefreshed } from '../say-not-refreshed'

interface TaskAction {
  send: () => Promise<unknown>
  refresh: () => Promise<unknown>
  done: string
  /** What was saved, and what of it the page may still show as it was. */
  saved: [what: string, latest?: string]
  failed: [title: string, advice?: string]
}

/** What the task rows of a shared plan do: one thing at a time, whatever else is pressed meanwhile. */
export function useTaskActions(
  refreshSharedPlan: () => Promise<unknown>,
  refreshTasks: () => Promise<unknown>,
) {
  const [isSaving, once] = useOnce()

  // The handlers keep their identity only while both refresh functions keep theirs, so the caller
  // should pass stable ones.
  const actions = useMemo(() => {
    const run = ({ send, refresh, done, saved, failed }: TaskAction) =>
      once(async () => {
        // A change that failed and a refresh that failed are told apart. The second callback of
        // `then` deals with a failed refresh, so it doesn't reach the catch, where a change
        // already saved would be reported as failed.
        try {
          await send()
          await refresh().then(
            () => toast.success(done),
            () => sayNotRefreshed(...saved),
          )
        } catch (error) {
          const [title, advice] = failed
          tellFailedChange(title, error, advice)
          // Somebody else may have been faster, or the answer got lost: show how it stands.
          void refreshSharedPlan().catch(() => {})
        }
      })

    return {
      onAssign: (
        itemId: string,
        kind: ResponsibilityTaskKind,
        assigneeUserId: string | null,
        holder?: GiftResponsibility,
      ) =>
        run({
          // Without a known holder the reader took the task for free, so the change must not
          // displace somebody who was faster. With a holder, replacing or releasing them is what
          // was asked for.
          send: () => assignResponsibility(itemId, kind, assigneeUserId, { onlyIfFree: !holder }),
          refresh: refreshSharedPlan,
          done: assigneeUserId ? 'Who’s handling this was updated' : 'This is now unassigned',
          saved: ['Responsibility saved', 'assignment'],
          failed: [
            "Couldn't confirm who is handling this",
            'Refresh the shared plan to check the latest assignment before trying again.',
          ],
        }),
      onNeedsHelp: (task: GiftResponsibility) =>
        run({
          // Sends the opposite of what the row showed when pressed, not a toggle, so the same
          // request sent twice asks for the same setting.
          send: () => toggleNeedsHelp(task, !task.needsHelp),
          refresh: refreshTasks,
          done: task.needsHelp ? 'Needs help cleared' : 'Marked as needs help',
          saved: ['Needs help saved', 'setting'],
          failed: [
            "Couldn't confirm Needs help",
            'Refresh the shared plan to check the latest setting before trying again.',
          ],
        }),
      onMarkWrapped: (itemId: string) =>
        run({
          send: () => completeWrappingResponsibility(itemId),
          refresh: refreshSharedPlan,
          done: 'Marked wrapped',
          saved: ['Marked wrapped'],
          failed: ["Couldn't mark that wrapped"],
        }),
      onAdvanceReturn: (task: GiftResponsibility) =>
        run({
          // The next stage is counted from the one the page last saw. A task without a stage
          // counts as `needed`, so its first step leads to the stage after that.
          send: () =>
            progressReturnResponsibility(task.itemId, getNextReturnStage(task.returnStage ?? 'needed')),
          refresh: refreshSharedPlan,
          done: 'Return progress updated',
          saved: ['Return progress saved'],
          failed: ["Couldn't update that return"],
        }),
    }
  }, [once, refreshSharedPlan, refreshTasks])

  return { isSaving, actions }
}
