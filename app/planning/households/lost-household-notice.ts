import { useQuery } from '@tanstack/react-query'
import { useEffect } from 'react'
import { toast } from '~/app/ui/notices/toast'
import { planningSpaceQuery, takeLostHousehold } from './planning-space'

/** Without a word, a co-planner would take their own empty list for that of the household, with everything deleted. */
export function LostHouseholdNotice() {
  const { data: space } = useQuery(planningSpaceQuery)
  useEffect(() => {
    if (!space || !takeLostHousehold()) return
    tell()
  }, [space])
  return null
}

/** It stays until it is read: the phone may lie on the table, and an empty list asks for a first person. */
function tell() {
  toast.info("You don't plan in that household any more", {
    description: 'Its owner deleted it or removed you from it. Here is your own planner.',
    duration: Number.POSITIVE_INFINITY,
    action: { label: 'OK', onClick: () => {} },
  })
}
