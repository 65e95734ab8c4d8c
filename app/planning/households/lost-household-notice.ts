import { useQuery } from '@tanstack/react-query'
import { useEffect } from 'react'
import { planningSpaceQuery, takeLostHousehold } from './planning-space'

/** Without a word, a co-planner would take their own empty list for that of the household, with everything deleted. */
export function LostHouseholdNotice() {
  const { data: space } = useQuery(planningSpaceQuery)
  useEffect(() => {
    if (!space || !takeLostHousehold()) return
    void tell()
  }, [space])
  return null
}

/** It is rare, and toasts would make every first load longer. */
async function tell() {
  const { toast } = await import('sonner')
  toast.info("You don't plan in that household any more", {
    description: 'Its owner deleted it or removed you from it. Here is your own planner.',
    duration: 10_000,
  })
}
