import { useQuery } from '@tanstack/react-query'
import { History } from 'lucide-react'
import { useEffect, useId, useRef, useState } from 'react'
import { sharedPlanResponsibilitiesQuery } from '../gift-tasks'
import type { PlanAddress } from '../plan-address'
import { sharedPlanQuery } from '../shared-plan'
import type { SharedPlanChange } from './plan-changes'
import { awarenessStorageKey, recordAwarenessSnapshot } from './record-awareness'
import './change-summary.css'

interface SharedPlanChangeSummaryProps {
  userId: string
  address: PlanAddress
  /** Whether they may see who does what. */
  takesPart: boolean
}

/** What others did since this person last opened the plan on this device. */
export function SharedPlanChangeSummary({ userId, address, takesPart }: SharedPlanChangeSummaryProps) {
  const [changes, setChanges] = useState<SharedPlanChange[]>([])
  const { data: context, isFetchedAfterMount } = useQuery(awarenessContextQuery(userId, address))
  // Asked here, not handed down: a page that is drawn a moment later may still hold what it remembered.
  const plan = useQuery(sharedPlanQuery(address))
  const tasks = useQuery(sharedPlanResponsibilitiesQuery(takesPart ? address.householdId : null))
  // Whoever comes back soon is first shown the plan as they left it, until it has been read again.
  const isAsBefore = plan.isStale || tasks.isStale
  const snapshot = plan.data?.snapshot
  const responsibilities = takesPart ? tasks.data : null
  const compared = useRef('')

  useEffect(() => {
    if (isAsBefore || !isFetchedAfterMount || !context?.ok || !snapshot || responsibilities === undefined)
      return
    // Once for each visit: what happens while the page is open is seen as it happens.
    const visited = awarenessStorageKey(userId, snapshot)
    if (compared.current === visited) return
    compared.current = visited
    setChanges(recordAwarenessSnapshot({ userId, snapshot, responsibilities, context }))
  }, [userId, snapshot, responsibilities, context, isFetchedAfterMount, isAsBefore])

  return <ChangeSummaryCard changes={changes} />
}

const awarenessContextQuery = (userId: string, { householdId, planKind, scopeId }: PlanAddress) => ({
  queryKey: ['shared-plan-awareness-context', userId, householdId, planKind, scopeId ?? 'current'],
  enabled: !!userId,
  queryFn: async () => {
    const { getSharedPlanAwarenessContext } = await import('../shared-plans.functions')
    return getSharedPlanAwarenessContext({ data: { householdId, planKind, scopeId } })
  },
  staleTime: 0,
  refetchOnMount: 'always' as const,
  refetchOnWindowFocus: false,
  refetchOnReconnect: false,
})

function ChangeSummaryCard({ changes }: { changes: SharedPlanChange[] }) {
  const titleId = useId()
  if (changes.length === 0) return null
  return (
    <section aria-labelledby={titleId} className="plan-changes">
      <p className="text-eyebrow uppercase">
        <History />
        Since you last looked
      </p>
      <h2 id={titleId} className="font-display text-section">
        A few things changed
      </h2>
      <ul>
        {changes.map(({ id, message }) => (
          <li key={id}>{message}</li>
        ))}
      </ul>
    </section>
  )
}
