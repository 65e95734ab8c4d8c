import { getExtraExpenseTypeLabel } from '~/app/planning/expenses/expense-types'
import type { Item } from '~/app/planning/records'

/** Expenses by type, in the order in which their types first come. */
export function groupExpenses(expenses: readonly Item[]) {
  const groups = new Map<string, Item[]>()
  for (const expense of expenses) {
    const type = expense.expense_type || 'other'
    groups.set(type, [...(groups.get(type) ?? []), expense])
  }
  return [...groups].map(([type, items]) => ({ type, label: getExtraExpenseTypeLabel(type), items }))
}
