/*
 * Holds the room and plan of one wrap-up from opening to closing and saves its gifts against that
 * plan. The caller opens it with a room and a plan, and hands the dialog part to whatever shows
 * the form, whose gifts come back through confirm. A set current means open, and null means
 * closed.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { localDateString } from '~/app/core/calendar/local-date'
import { useWhileOpen } from '~/app/planning/forms/opened'
import { toast } from '~/app/ui/notices/toast'
import { birthdayPlanningQueryKeys } from '../birthday-planning'
import type { BirthdayPlan, ReceivedGift } from '../records'
import { saveWrapUp, WrappedUpMeanwhile } from './complete-wrap-up'
import type { ReceivedGiftProposal } from './received-gift'

interface OpenWrapUp {
  room: { id: string; name: string }
  plan: BirthdayPlan
}

/**
 * The wrap-up that somebody is filling in. It stays with the person and the plan it was opened for, whoever is to be
 * asked about next by now.
 */
export function useOpenWrapUp() {
  const queryClient = useQueryClient()
  const [current, setCurrent] = useState<OpenWrapUp | null>(null)
  const shown = useWhileOpen(!!current, current)

  async function confirm(proposals: ReceivedGiftProposal[], { source }: Pick<ReceivedGift, 'source'>) {
    if (!current) return
    const { room, plan } = current
    try {
      await saveWrapUp({
        planId: plan.id,
        expectedUpdatedAt: plan.updated_at,
        householdId: plan.household_id,
        roomId: room.id,
        birthdayYear: plan.year,
        completedDate: localDateString(),
        proposals,
        source,
      })
      toast.success('Birthday memories saved')
    } catch (error) {
      // The form stays open on the newer plan, so the next confirm sends that plan's updated_at as
      // the expected one.
      if (error instanceof WrappedUpMeanwhile) setCurrent({ room, plan: error.plan })
      // Thrown on, because the form picks its message by the error.
      throw error
    } finally {
      // After a failure too, since somebody else's wrap-up may have changed both lists.
      for (const kind of ['plans', 'receivedGifts'] as const)
        void queryClient.invalidateQueries({ queryKey: birthdayPlanningQueryKeys[kind](plan.household_id) })
    }
  }

  return {
    open: (room: OpenWrapUp['room'], plan: BirthdayPlan) => setCurrent({ room, plan }),
    dialog: {
      open: !!current,
      onOpenChange: (open: boolean) => !open && setCurrent(null),
      room: shown?.room,
      year: shown?.plan.year,
      onConfirm: confirm,
    },
  }
}
