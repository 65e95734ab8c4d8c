/*
 * Offers a confirmed reset of the product suggestions hidden for one person and reports how it
 * went. Confirming runs reset, which deletes the stored dismissals through resetHiddenSuggestions
 * and turns the outcome into one of three notices: failed, reset, or nothing to reset.
 */
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import type { Room } from '~/app/planning/records'
import { resultOf } from '~/app/planning/saving/save-result'
import { Button } from '~/app/ui/button'
import { toast } from '~/app/ui/notices/toast'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { useOnce } from '~/app/ui/use-once'
import { resetHiddenSuggestions } from './hidden-suggestions'

export function RecommendationResetControl({ person: { id, name } }: { person: Room }) {
  // The flag shows the button as busy, and the function wraps the run that it stands for.
  const [isResetting, once] = useOnce()

  async function reset() {
    // resultOf hands back an outcome to branch on instead of leaving reset to catch an error. Its
    // saved value is the answer of resetHiddenSuggestions: true when at least one row was deleted,
    // false when there was none.
    const result = await once(() => resultOf(() => resetHiddenSuggestions(id)))
    // Without a result there is no outcome to tell, so no notice appears.
    if (!result) return
    if (!result.ok) {
      tellFailedChange("Couldn't reset recommendation preferences", result.error)
    } else if (result.saved) {
      toast.success(`Recommendation preferences reset for ${name}`, {
        description: 'Previously dismissed suggestions can appear again in future searches.',
      })
    } else toast.info(`No hidden recommendations for ${name}`)
  }

  return (
    <>
      <h3 className="text-support text-muted-foreground">Recommendation controls</h3>
      <ConfirmDestructiveAction
        trigger={
          <Button variant="outline" className="my-2 whitespace-normal" busy={isResetting && 'Resetting…'}>
            Reset hidden gift suggestions
          </Button>
        }
        title="Reset hidden gift suggestions?"
        description={`Previously dismissed recommendations for ${name} will be allowed to appear in future searches again.`}
        confirmLabel="Reset suggestions"
        onConfirm={reset}
      />
      <p className="text-support text-muted-foreground">
        Products you mark “Not applicable” are remembered for {name} only and do not change the saved profile.
        Resetting allows those and similar suggestions again.
      </p>
    </>
  )
}
