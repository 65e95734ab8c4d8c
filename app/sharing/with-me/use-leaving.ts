/*
 * Runs the leaving of one share from click to notice, and keeps the id of the share in progress
 * for the buttons to read. A refusal is thrown, so that it ends in the same catch as a lost
 * connection.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { refused } from '~/app/core/backend/refused'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { toast } from '~/app/ui/notices/toast'
import type { AcceptedShare } from './accepted-share'

/** Ends my own access to what others share, one at a time. */
export function useLeaving() {
  const queryClient = useQueryClient()
  const [leavingId, setLeavingId] = useState<string | null>(null)

  async function leave({ id, leaving }: AcceptedShare) {
    // A second request is dropped, not queued.
    if (leavingId) return
    setLeavingId(id)
    try {
      const { ok, error } = await leaving.leave()
      if (!ok) throw refused(error || leaving.refused)
      // The page leaves the cache at once, so that going back to it can't show what the account
      // has just given up.
      queryClient.removeQueries({ queryKey: leaving.page })
      // Awaited so that the row stays busy until a list on screen has been fetched again, and the
      // success notice comes after the row has gone.
      await queryClient.invalidateQueries({ queryKey: leaving.list })
      toast.success(leaving.done)
    } catch (error) {
      tellFailedChange(leaving.failed, error)
      // It may have happened all the same.
      void queryClient.invalidateQueries({ queryKey: leaving.list })
    }
    setLeavingId(null)
  }

  return { leavingId, leave }
}
