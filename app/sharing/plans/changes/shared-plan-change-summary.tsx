import { useQuery } from '@tanstack/react-query'
import { History } from 'lucide-react'
import { useEffect, useId, useRef, useState } from 'react'
import type { SharedPlanResponsibilities } from '../gift-tasks'
import type { SharedPlanSnapshot } from '../shared-plan'
import type { SharedPlanChange } from './plan-changes'
import { awarenessStorageKey, recordAwarenessSnapshot } from './record-awareness'
import './change-summary.css'

interface SharedPlanChangeSummaryProps {
  userId: string
  snapshot: SharedPlanSnapshot
  /** Undefined while they load, null for those who may not see them. */
  responsibilities: SharedPlanResponsibilities | null | undefined
}

/** What others did since this person last opened the plan on this device. */
export function SharedPlanChangeSummary({
  userId,
  snapshot,
  responsibilities,
}: SharedPlanChangeSummaryProps) {
  const [changes, setChanges] = useState<SharedPlanChange[]>([])
  const { data: context, isFetchedAfterMount } = useQuery(awarenessContextQuery(userId, snapshot))
  const compared = useRef('')

  useEffect(() => {
    if (!isFetchedAfterMount || !context?.ok || responsibilities === undefined) return
    // Once for each visit: what happens while the page is open is seen as it happens.
    const visited = awarenessStorageKey(userId, snapshot)
    if (compared.current === visited) return
    compared.current = visited
    setChanges(recordAwarenessSnapshot({ userId, snapshot, responsibilities, context }))
  }, [userId, snapshot, responsibilities, context, isFetchedAfterMount])

  return <ChangeSummaryCard changes={changes} />
}

const awarenessContextQuery = (userId: string, { householdId, planKind, scopeId }: SharedPlanSnapshot) => ({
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

export function ChangeSummaryCard({ changes }: { changes: SharedPlanChange[] }) {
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
