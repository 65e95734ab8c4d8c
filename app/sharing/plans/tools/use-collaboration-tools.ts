import { useCallback, useEffect, useRef, useState } from 'react'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { toast } from '~/app/ui/notices/toast'
import {
  type CollaborationRecipient,
  fetchPlanGiftSuggestions,
  listCollaborationRecipients,
  type PlanGiftSuggestion,
} from '../gift-edits'
import type { PlanAddress } from '../plan-address'

/** For whom gifts can be added, and what was suggested: read anew when the tools open, or open more to their reader. */
export function useCollaborationTools(address: PlanAddress, openFor: string | null) {
  const [recipients, setRecipients] = useState<CollaborationRecipient[]>()
  const [suggestions, setSuggestions] = useState<PlanGiftSuggestion[]>([])
  const [isLoading, setLoading] = useState(false)
  const latest = useRef(0)

  const load = useCallback(async () => {
    latest.current += 1
    const turn = latest.current
    try {
      const [people, ideas] = await Promise.all([
        listCollaborationRecipients(address),
        fetchPlanGiftSuggestions(address),
      ])
      // An earlier answer may come in after a later one.
      if (turn !== latest.current) return
      setRecipients(people)
      setSuggestions(ideas)
    } catch (error) {
      if (turn !== latest.current) return
      toast.error("Couldn't load collaboration tools", { description: describeRecoveryAction(error) })
    }
  }, [address])

  useEffect(() => {
    if (!openFor) return
    setLoading(true)
    void load().then(() => setLoading(false))
  }, [openFor, load])

  return { recipients, suggestions, isLoading, reload: load }
}
