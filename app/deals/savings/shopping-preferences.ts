import { cutText } from '~/app/core/text/cut-text'

export interface ShoppingPreferences {
  /** Shops that somebody doesn't like to buy from. */
  retailerAvoidances: string[]
}

/** The list as somebody wants it, and as they saw it before. */
export interface AvoidancesChange extends ShoppingPreferences {
  before: string[]
}

const MOST_RETAILERS = 50

/** Each name once, as it was first written. */
export function normaliseRetailerAvoidances(value: unknown) {
  const names = new Map<string, string>()
  for (const entry of Array.isArray(value) ? value : []) {
    const name = cleanName(entry)
    const key = name.toLowerCase()
    if (name && !names.has(key)) names.set(key, name)
  }
  return [...names.values()].slice(0, MOST_RETAILERS)
}

export function withChange(stored: string[], { retailerAvoidances, before }: AvoidancesChange) {
  const removed = without(before, retailerAvoidances)
  return normaliseRetailerAvoidances([...without(stored, removed), ...without(retailerAvoidances, before)])
}

function without(names: string[], others: string[]) {
  const keys = new Set(others.map(retailerAvoidanceKey))
  return names.filter((name) => !keys.has(retailerAvoidanceKey(name)))
}

/** By which names are compared. */
export const retailerAvoidanceKey = (name: unknown) => cleanName(name).toLowerCase()

const cleanName = (name: unknown) =>
  typeof name === 'string' ? cutText(name.trim().replace(/\s+/g, ' '), 120) : ''
