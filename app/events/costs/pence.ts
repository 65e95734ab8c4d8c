import { formatCurrency } from '~/app/core/money/format-currency'

export function assertWholePence(pence: number) {
  if (!isWholePence(pence)) throw new Error('Money must be a non-negative safe integer in pence')
  return pence
}

export const isWholePence = (pence: number) => Number.isSafeInteger(pence) && pence >= 0

export const sumWholePence = (amounts: number[]) =>
  amounts.reduce((total, pence) => addExactly(total, pence, 'Total exceeds the safe integer range'), 0)

export const addSignedPence = (one: number, other: number) =>
  addExactly(one, other, 'Signed monetary total exceeds safe integer range')

/** JavaScript rounds larger sums: no sum is better than a wrong one. */
export function addExactly(one: number, other: number, failure: string) {
  const total = one + other
  if (!Number.isSafeInteger(total)) throw new Error(failure)
  return total
}

/** The amount as people read it, or the words for one that isn't known. */
export const formatPence = (pence: number | null, unknown = 'Price unknown') =>
  pence === null ? unknown : formatCurrency(pence / 100)
