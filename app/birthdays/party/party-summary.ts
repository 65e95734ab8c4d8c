import { wholePence } from '~/app/core/money/whole-pence'
import type { BirthdayPartyExpense } from '../records'

interface PartySummary {
  budget: number
  /** What is paid and what is still due. */
  committed: number
  paid: number
  due: number
  /** Once everything is paid. Negative when over budget; null without a budget. */
  budgetLeft: number | null
}

type Cost = Pick<BirthdayPartyExpense, 'total_cost' | 'paid_amount'>

/** What a party costs so far. What was paid beyond the total of a cost counts for no other. */
export function summariseParty(costs: readonly Cost[] = [], partyBudget: unknown = 0): PartySummary {
  const budget = amountOf(partyBudget)
  let [paid, due] = [0, 0]
  for (const cost of costs) {
    paid += paidOf(cost)
    due += Math.max(0, amountOf(cost.total_cost) - paidOf(cost))
  }
  const committed = paid + due
  return { budget, committed, paid, due, budgetLeft: budget > 0 ? wholePence(budget - committed) : null }
}

/** What counts as paid of one cost: no more than its total, where there is one. */
export function paidOf({ total_cost, paid_amount }: Cost) {
  const [total, paid] = [amountOf(total_cost), amountOf(paid_amount)]
  return total > 0 ? Math.min(total, paid) : paid
}

/** Whether a form may save this. */
export const isAmount = (value: number) => Number.isFinite(value) && value >= 0

const amountOf = (value: unknown) => Math.max(0, Number(value) || 0)
