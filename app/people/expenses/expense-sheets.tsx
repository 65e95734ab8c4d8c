/*
 * Shows the sheets for adding, editing and acting on an expense, and carries out what is chosen in
 * them. The parent holds which one is open, so a single `open` value drives all three and at most
 * one is open at a time. Each write goes through the same `save` helper, which gives it a success
 * message and a shared failure message.
 */
import { ItemActionsSheet } from '~/app/planning/gift-card/item-actions-sheet'
import { ItemFormSheet } from '~/app/planning/gift-form/item-form-sheet'
import { createGift } from '~/app/planning/saving/create-gift'
import { deleteGift } from '~/app/planning/saving/delete-gift'
import { updateGift } from '~/app/planning/saving/save-gift'
import { useSaving } from '~/app/planning/saving/use-saving'
import type { PlanningView } from '~/app/planning/use-planning'

/** What is open over the expenses. */
export type ExpenseSheet = { kind: 'add' } | { kind: 'actions' | 'edit'; expenseId: string }

interface ExpenseSheetsProps {
  planning: PlanningView
  open: ExpenseSheet | null
  onOpen: (sheet: ExpenseSheet | null) => void
}

export function ExpenseSheets({ planning, open, onOpen }: ExpenseSheetsProps) {
  const { householdId, activeRooms, activeYear, expenseItems } = planning
  const saving = useSaving(householdId)
  const save = (write: () => Promise<unknown>, done: string) =>
    saving(write, done, { failed: "Couldn't update this expense" })
  const close = () => onOpen(null)
  // Looked up anew on each render, so the sheets work with the current record. If the expense is
  // no longer in the list this is null, and neither the edit nor the actions sheet has anything to
  // show.
  const expense =
    (open && open.kind !== 'add' && expenseItems.find(({ id }) => id === open.expenseId)) || null
  const form = { mode: 'expense', rooms: activeRooms, activeYear, householdId, onOpenChange: close } as const

  // Submitting without a household or an expense gives the form false and writes nothing.
  // Otherwise it gets the outcome of `save`.
  return (
    <>
      <ItemFormSheet
        {...form}
        open={open?.kind === 'add'}
        onSubmit={async ({ values }) =>
          !!householdId && save(() => createGift(householdId, values), 'Expense added')
        }
      />
      <ItemFormSheet
        {...form}
        open={open?.kind === 'edit' && !!expense}
        item={expense}
        onSubmit={async ({ values }) =>
          !!expense && save(() => updateGift(expense.id, values, null, expense.updated_at), 'Expense updated')
        }
      />
      <ItemActionsSheet
        item={open?.kind === 'actions' ? expense : null}
        onOpenChange={close}
        onEdit={({ id }) => onOpen({ kind: 'edit', expenseId: id })}
        onStatus={({ id, updated_at }, status) => {
          // Closes before the write starts, so the sheet doesn't wait for it. Success or failure
          // is left to the messages given to `save`.
          close()
          void save(() => updateGift(id, { status }, null, updated_at), 'Expense moved')
        }}
        onDelete={({ id, updated_at }) => {
          // `id` and `updated_at` were taken from the item as the callback's arguments, so the
          // deletion doesn't depend on the sheet staying open.
          close()
          void save(() => deleteGift(id, updated_at), 'Expense deleted')
        }}
      />
    </>
  )
}
