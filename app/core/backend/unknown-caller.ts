const checks = new Set<() => unknown>()

/** Has something done when the server answers that it doesn't know who is asking. */
export const whenUnknown = (check: () => unknown) => void checks.add(check)

export function tellUnknown() {
  for (const check of checks) check()
}
