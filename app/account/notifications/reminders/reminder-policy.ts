/*
 * Keeps an account's reminder choices in device storage and turns whatever is found there into a
 * complete policy within range. Damaged or missing fields fall back one by one, so a single bad
 * value costs none of the others. The read normalises the account id itself, while the write uses
 * the id and policy as given, so callers normalise both first or the two would use different keys.
 */
import { deviceStorage } from '~/app/core/device-storage/device-storage'

/** What an account wants to be reminded of on this phone. */
export interface ReminderPolicy {
  giftReminders: boolean
  birthdayReminders: boolean
  returnReminders: boolean
  returnLeadDays: number
}

const DEFAULT_REMINDER_POLICY: ReminderPolicy = {
  giftReminders: true,
  birthdayReminders: true,
  returnReminders: true,
  returnLeadDays: 3,
}

/** Followed by an account. */
const POLICY_KEY_PREFIX = 'tovera:planning-reminder-policy:account:v1:'

export function readReminderPolicy(accountId: unknown) {
  const account = normaliseReminderAccountId(accountId)
  return normaliseReminderPolicy(account && deviceStorage.readJson(POLICY_KEY_PREFIX + account))
}

/** Whether it is stored now. */
export const writeReminderPolicy = (account: string, policy: ReminderPolicy) =>
  deviceStorage.write(POLICY_KEY_PREFIX + account, JSON.stringify(policy))

export function normaliseReminderPolicy(value?: unknown): ReminderPolicy {
  // Object() turns null and undefined into an empty object, so destructuring can't throw on an
  // empty store.
  const { giftReminders, birthdayReminders, returnReminders, returnLeadDays } = Object(value)
  const usual = DEFAULT_REMINDER_POLICY
  return {
    giftReminders: typeof giftReminders === 'boolean' ? giftReminders : usual.giftReminders,
    birthdayReminders: typeof birthdayReminders === 'boolean' ? birthdayReminders : usual.birthdayReminders,
    returnReminders: typeof returnReminders === 'boolean' ? returnReminders : usual.returnReminders,
    returnLeadDays: normaliseLeadDays(returnLeadDays, usual.returnLeadDays),
  }
}

export const MAX_LEAD_DAYS = 365

export function normaliseLeadDays(value: unknown, fallback: number): number {
  // Number(null) and Number('') are 0, which would pass for a chosen "on the day itself"; NaN
  // sends them to the fallback.
  const days = value === null || value === undefined || value === '' ? Number.NaN : Number(value)
  if (Number.isInteger(days)) return Math.min(Math.max(days, 0), MAX_LEAD_DAYS)
  // The fallback is clamped too: 2.5 with fallback 3 calls again with (3, 0) and gives 3.
  return Number.isInteger(fallback) ? normaliseLeadDays(fallback, 0) : 0
}

/** Null for what names no account. */
export function normaliseReminderAccountId(value: unknown) {
  const id = typeof value === 'string' ? value.trim().toLowerCase() : ''
  return /^[0-9a-f-]{20,80}$/.test(id) ? id : null
}
