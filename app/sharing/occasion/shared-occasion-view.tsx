/*
 * Shows another household's occasion to an invited viewer: its name, date and gifts, with a way to
 * give the access up. The gifts are drawn from the answer passed in, and each card handles its own
 * details. Giving up access is the one change possible here: it asks for confirmation, calls the
 * server, and then leads home, since this page no longer has anything to show that account.
 */
import { ShieldCheck } from 'lucide-react'
import { useState } from 'react'
import { refused } from '~/app/core/backend/refused'
import { formatWholeDay } from '~/app/core/calendar/format-date'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { toast } from '~/app/ui/notices/toast'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { ReturnLink } from '~/app/ui/page/page-bar'
import { useGoingHome } from '../access/use-going-home'
import { type SharedOccasionView as SharedOccasion, sharedOccasionsQuery } from './shared-occasion'
import { SharedOccasionGiftCard } from './shared-occasion-gift-card'

interface SharedOccasionViewProps {
  occasionId: string
  occasion: SharedOccasion
}

export function SharedOccasionView({ occasionId, occasion }: SharedOccasionViewProps) {
  // These fields are optional in the answer, so a missing name gets a general title and missing
  // gifts count as none. A date that cannot be formatted is shown as it came.
  const { occasionName, occasionDate, gifts = [] } = occasion
  return (
    <>
      <header>
        <p className="text-eyebrow uppercase text-primary-deep">Shared with you · View only</p>
        <h1 className="font-display text-page wrap-anywhere">{occasionName || 'Shared occasion'}</h1>
        {occasionDate && (
          <p className="text-muted-foreground">{formatWholeDay(occasionDate) ?? occasionDate}</p>
        )}
      </header>
      <p className="quiet-promise">
        <ShieldCheck />
        You can see this occasion and its deliberately shared gifts. Other plans, full recipient profiles,
        history, household members, spending, reminders, receipts and account details remain private.
      </p>
      {gifts.length === 0 ? (
        <EmptyState missing="gifts" title="No gifts here yet">
          <p>The owner can add gifts to this occasion at any time.</p>
        </EmptyState>
      ) : (
        <ul className="square-gifts" data-square-gift-grid>
          {gifts.map((gift) => (
            <li key={gift.id}>
              <SharedOccasionGiftCard gift={gift} />
            </li>
          ))}
        </ul>
      )}
      <footer className="flex flex-wrap justify-between gap-2 border-t border-border pt-3">
        <Button asChild variant="ghost" className="-ml-4">
          <ReturnLink to="/all-plans">My plans</ReturnLink>
        </Button>
        <RemoveAccess occasionId={occasionId} />
      </footer>
    </>
  )
}

/**
 * Kept apart from the view so that its busy state redraws only the footer's button and not the
 * gifts.
 */
function RemoveAccess({ occasionId }: { occasionId: string }) {
  const goHome = useGoingHome()
  const [isLeaving, setLeaving] = useState(false)

  // Runs after the confirmation. Refusals and failed requests end in the same catch, which tells
  // the user and frees the button for another try.
  async function leave() {
    // A second confirmation while the first request is still running does nothing.
    if (isLeaving) return
    setLeaving(true)
    try {
      // Imported inside the try, so a failure to load this code is told like any other failure.
      const { leaveSharedUpcomingOccasion } = await import('./upcoming-occasion-sharing.functions')
      const { ok, error } = await leaveSharedUpcomingOccasion({ data: { occasionId } })
      // A refusal arrives as an ordinary answer, not as an exception, so it is thrown here to
      // reach the catch and skip the success message.
      if (!ok) throw refused(error || "Couldn't remove access.")
      toast.success('Shared occasion removed')
      // The query is built only for its key, which names the list of shared occasions that this
      // one has to leave; nothing is fetched by this call. The button stays busy after a success,
      // because the page is being left.
      await goHome(occasionId, sharedOccasionsQuery().queryKey)
    } catch (error) {
      tellFailedChange("Couldn't remove this shared occasion", error)
      // Reset only on failure; without it the button would stay busy and the guard above would
      // block every retry.
      setLeaving(false)
    }
  }

  return (
    <ConfirmDestructiveAction
      trigger={
        <Button variant="ghost" className="-mr-4 text-destructive" busy={isLeaving && 'Removing…'}>
          Remove access
        </Button>
      }
      title="Remove this shared occasion?"
      description="This removes your saved access only. It does not delete or change the owner’s occasion or gifts."
      confirmLabel="Remove access"
      onConfirm={leave}
    />
  )
}
