/** An amount of zero or more, also as somebody typed it; null where there is none, or something else. */
export function knownAmount(value: unknown) {
  const isMissing = value == null || (typeof value === 'string' && !value.trim())
  const amount = isMissing ? Number.NaN : Number(value)
  return Number.isFinite(amount) && amount >= 0 ? amount : null
}
