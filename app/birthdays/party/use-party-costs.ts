/*
 * Adds, changes and removes the costs of one party through a single `save`. Adding runs inside
 * `once`, which supplies `isAdding`; the other two go through `change`, which puts the id of the
 * cost in `busyCost` until the save has answered. Both paths then call `onChanged`, after a
 * failure too, before the result goes back to the form.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { createUnderId } from '~/app/planning/saving/create-under-id'
import { useSaving } from '~/app/planning/saving/use-saving'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import { deletePartyExpense, insertPartyExpense, updatePartyExpense } from '../birthday-planning'
import type { BirthdayPartyExpense } from '../records'
import { showPartyExpense } from '../show-saved'
import type { PartyPlannerProps } from './party-planner'

interface NewCost {
  name: string
  category: string
  total: number
  paid: number
}

/** How the costs of a party are saved. Each answers a `SaveResult`; nothing while another save runs. */
export function usePartyCosts({ householdId, room, year, onChanged }: PartyPlannerProps) {
  const queryClient = useQueryClient()
  const save = useSaving(householdId)
  const [isAdding, once] = useOnce()
  const [busyCost, setBusyCost] = useState<string | null>(null)

  // `about` is whatever `save` takes, passed on untouched, so each caller chooses its own
  // messages.
  async function change(cost: BirthdayPartyExpense, ...about: Parameters<typeof save>) {
    setBusyCost(cost.id)
    const result = await save(...about)
    setBusyCost(null)
    // It may have been saved even so, when only the answer got lost.
    onChanged()
    return result
  }

  return {
    isAdding,
    busyCost,

    async add({ name, category, total, paid }: NewCost) {
      const cost = {
        household_id: householdId,
        room_id: room.id,
        year,
        name,
        category,
        total_cost: total,
        paid_amount: paid,
      }
      // The row is built before this, so it holds the values as they were when the form was sent.
      return once(async () => {
        const result = await save(
          () => createUnderId(cost, (id) => insertPartyExpense({ id, ...cost })),
          () => toast.success('Party cost added', { description: name }),
          { inForm: true },
        )
        onChanged()
        return result
      })
    },

    // Sends the `updated_at` of the cost as it was shown, next to the new amount. The updated row
    // goes to `showPartyExpense` together with the query client.
    updatePaid: (cost: BirthdayPartyExpense, paid: number) =>
      change(
        cost,
        async () =>
          showPartyExpense(
            queryClient,
            await updatePartyExpense(cost.id, { paid_amount: paid }, cost.updated_at),
          ),
        () => {},
        { inForm: true },
      ),

    remove: (cost: BirthdayPartyExpense) =>
      change(cost, () => deletePartyExpense(cost.id, cost.updated_at), 'Party cost removed', {
        failed: "Couldn't remove this party cost",
      }),
  }
}
