import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { refused } from '~/app/core/backend/refused'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { toast } from '~/app/ui/notices/toast'
import type { AcceptedShare } from './accepted-share'

/** Ends my own access to what others share, one at a time. */
export function useLeaving() {
  const queryClient = useQueryClient()
  const [leavingId, setLeavingId] = useState<string | null>(null)

  async function leave({ id, leaving }: AcceptedShare) {
    if (leavingId) return
    setLeavingId(id)
    try {
      const { ok, error } = await leaving.leave()
      if (!ok) throw refused(error || leaving.refused)
      queryClient.removeQueries({ queryKey: leaving.page })
      await queryClient.invalidateQueries({ queryKey: leaving.list })
      toast.success(leaving.done)
    } catch (error) {
      toast.error(leaving.failed, { description: describeRecoveryAction(error) })
    }
    setLeavingId(null)
  }

  return { leavingId, leave }
}
