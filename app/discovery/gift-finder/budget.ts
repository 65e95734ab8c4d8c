/** Bounds in pounds; null for none. */
export interface Budget {
  min: number | null
  max: number | null
}

export function positiveAmount(value: unknown) {
  const amount = Number(value)
  return Number.isFinite(amount) && amount > 0 ? amount : null
}
