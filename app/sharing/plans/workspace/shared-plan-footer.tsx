/*
 * Closes the page of a shared plan with a link to the reader's own plans and, for some, a button
 * to leave this one. Leaving is offered only when the context query has answered and the reader is
 * neither the owner nor a member of the household. Once confirmed, the server ends the access and
 * the reader is taken home.
 */
import { useQuery } from '@tanstack/react-query'
import { ArrowLeft, X } from 'lucide-react'
import { useRef, useState } from 'react'
import { refused } from '~/app/core/backend/refused'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { Button } from '~/app/ui/button'
import { toast } from '~/app/ui/notices/toast'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { ReturnLink } from '~/app/ui/page/page-bar'
import { useGoingHome } from '../../access/use-going-home'
import type { PlanAddress } from '../plan-address'
import { planCollaborationContextQuery, planCollaborationsQuery } from '../shared-plan'

/** The way back to one's own plans, and the way out of this one. */
export function SharedPlanFooter({ address }: { address: PlanAddress }) {
  // Undefined until the query has answered, which keeps the leave button from appearing briefly
  // for an owner.
  const { data: mine } = useQuery(planCollaborationContextQuery(address))
  const { isLeaving, leave } = useLeaving(address)
  return (
    <footer className="shared-plan-footer">
      <Button asChild variant="ghost">
        <ReturnLink to="/all-plans">
          <ArrowLeft />
          My plans
        </ReturnLink>
      </Button>
      {mine && !mine.isOwner && !mine.isHouseholdMember && (
        <ConfirmDestructiveAction
          title="Leave this shared plan?"
          description="This removes only your access. Any unfinished responsibilities assigned only to you become Unassigned; they are not silently moved back to the organiser."
          confirmLabel="Leave plan"
          onConfirm={leave}
          trigger={
            <Button variant="ghost" className="text-destructive" busy={isLeaving && 'Leaving…'}>
              <X />
              Leave plan
            </Button>
          }
        />
      )}
    </footer>
  )
}

/**
 * After success neither the ref nor the state is reset, so the button stays busy until the page is
 * gone. Only a failure resets both, to allow another try.
 */
function useLeaving(address: PlanAddress) {
  const goHome = useGoingHome()
  const [isLeaving, setLeaving] = useState(false)
  const isRunning = useRef(false)

  async function leave() {
    if (isRunning.current) return
    isRunning.current = true
    setLeaving(true)
    try {
      // Imported inside the try, so a module that fails to load is reported like a failed request.
      const { leaveSharedPlan } = await import('../shared-plans.functions')
      const { ok, error } = await leaveSharedPlan({ data: address })
      // A refusal arrives as a value and not as an error; throwing it brings it to the same
      // handler.
      if (!ok) throw refused(error || "Couldn't remove access.")
      toast.success('Shared plan removed')
      await goHome(address.householdId, planCollaborationsQuery().queryKey)
    } catch (error) {
      tellFailedChange("Couldn't remove this shared plan", error)
      isRunning.current = false
      setLeaving(false)
    }
  }

  return { isLeaving, leave }
}
