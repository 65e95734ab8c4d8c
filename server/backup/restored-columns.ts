/*
 * Decides, column by column, what a backup record may carry into a new row. Small functions take
 * one raw value each and give back what to store, a usual value, or null or undefined. The two
 * maps at the end name such a function for each column, and keptOf in restored-household.ts walks
 * them: it copies no column that a map lacks, and leaves out those that come to null or undefined.
 * A new column must be added here for its value to be copied.
 */
import type { BackupTable } from '~/app/account/backup/backup-file'
import { storableText } from '~/app/account/backup/validate-backup'
import { receivedGiftReactions } from '~/app/birthdays/wrap-up/received-gift'
import { safeHttpUrl } from '~/app/core/navigation/safe-http-url'
import { cutText } from '~/app/core/text/cut-text'
import { EXTRA_EXPENSE_TYPES } from '~/app/planning/expenses/expense-types'
import { CARD_COLOURS } from '~/app/planning/people/avatar/card-colours'
import { longestIn, soundDays } from '~/app/ui/fields/limits'

/** Keeps what a column can hold of a value from a file, or else gives its usual value: one odd price loses no gift. */
type Column = (value: unknown) => unknown

/** Texts may be older than the end that fields have now. No request could ever bring longer ones than these. */
export const longestRestored = 20_000

const text = (value: unknown) => (typeof value === 'string' ? storableText(value) : null)
const name = (value: unknown) => text(value)?.trim()
/** Those of wishes have always had an end. */
const nameOfWish = (value: unknown) => cutText(name(value) ?? '', longestIn('name'))
/**
 * Only a real true counts: 1 and 'true' become false. As false isn't null, a flag is written even
 * when the file lacks it.
 */
const flag = (value: unknown) => value === true

const number = (value: unknown, from: number, below: number) =>
  typeof value === 'number' && value >= from && value < below ? value : null
const amount = (value: unknown) => {
  const money = number(value, 0, 1e12)
  // Zero passes through as zero and null as null, so a free gift still differs from one without a
  // price. Twelve decimals take nothing from 24.99, while 1e-13 becomes 0.
  return money && Number(money.toFixed(12))
}
const budget = (value: unknown) => amount(value) ?? 0

/**
 * Both ends belong to the range, hence the 1 added for number, which leaves out its upper end.
 * With whole(1, 12), 12 stays, while 13 and 2.5 give the usual value, which is null unless another
 * is named.
 */
const whole =
  (from: number, to: number, usual: number | null = null): Column =>
  (value) =>
    Number.isInteger(value) ? (number(value, from, to + 1) ?? usual) : usual
const year = whole(1900, 2200)
const anyInteger = 2 ** 31 - 1

/**
 * Compares exactly, capitals included: a status of 'Bought' becomes 'inspiration'.
 */
const oneOf =
  (values: string[], usual: string | null = null): Column =>
  (value) =>
    typeof value === 'string' && values.includes(value) ? value : usual

function date(value: unknown) {
  const isDay = typeof value === 'string' && /^\d{4}-\d\d-\d\d$/.test(value)
  // Days of this fixed form sort as texts just as they do in time, so a plain comparison is
  // enough. Both ends are themselves allowed.
  if (!isDay || value < soundDays.min || value > soundDays.max) return null
  // JavaScript takes the 30th of February for the 2nd of March, and the 40th for no day.
  return String(new Date(`${value}T00:00:00Z`).toJSON()).startsWith(value) ? value : null
}

/** Letter for letter where that is possible: the microseconds order gifts that were saved together. */
const moment = (value: unknown) => {
  const isMoment =
    typeof value === 'string' && /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d(\.\d{1,6})?(Z|[+-]\d\d:\d\d)$/.test(value)
  const time = isMoment ? Date.parse(value) : Number.NaN
  // NaN fails both comparisons, so whatever isn't a moment gives null, as does one in the future.
  // The day is checked apart, since parsing may roll the 30th of February over into March.
  return time >= Date.UTC(1900) && time <= Date.now() && date(String(value).slice(0, 10)) ? value : null
}

const list = (value: unknown) =>
  Array.isArray(value) ? fitting(value.filter((entry) => typeof entry === 'string').map(storableText)) : []
const links = (value: unknown) =>
  Array.isArray(value) ? fitting(value.map(safeHttpUrl).filter((link) => link !== null)) : []

/**
 * Keeps entries from the start until their lengths together pass longestRestored. The sum goes on
 * growing with entries that are dropped, so nothing after the first dropped one returns: of
 * lengths 15,000, 6,000 and 10, just the first stays.
 */
function fitting(texts: string[]) {
  let characters = 0
  return texts.filter(({ length }) => {
    // A file could hold a million empty ones.
    characters += Math.max(length, 1)
    return characters <= longestRestored
  })
}

/**
 * Pairs whose value isn't a text are left out one by one, but a set that is too long is dropped
 * whole, not shortened.
 */
function options(value: unknown) {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return null
  const chosen = Object.fromEntries(
    Object.entries(value)
      .filter(([, option]) => typeof option === 'string')
      .map(([name, option]) => [storableText(name), storableText(option)]),
  )
  // The database writes a blank after each colon and comma.
  return JSON.stringify(chosen, null, 1).length <= longestRestored ? chosen : null
}

/** All that comes back of a record. Ids, and what names an account or another record, are made anew. */
export const restoredColumns: Record<BackupTable, Record<string, Column>> = {
  rooms: {
    name,
    sort_order: whole(-anyInteger, anyInteger, 0),
    relationship: text,
    pronouns: text,
    card_colour: oneOf(CARD_COLOURS.map(({ value }) => value)),
    budget,
    age_group: text,
    birthday_day: whole(1, 31),
    birthday_month: whole(1, 12),
    birth_year: whole(-anyInteger, anyInteger),
    birthday_non_leap_observance: oneOf(['feb28', 'mar1']),
    notes: text,
    likes: text,
    dislikes: text,
    sizes: text,
    favourite_colours: text,
    favourite_brands: text,
    shops_to_avoid: text,
    interests: text,
    gift_hints: text,
    inspiration_image: safeHttpUrl,
    created_at: moment,
  },
  items: {
    name,
    price: amount,
    actual_price: amount,
    price_ex_vat: flag,
    quantity: whole(1, anyInteger, 1),
    status: oneOf(['inspiration', 'need_to_get', 'bought'], 'inspiration'),
    gift_type: text,
    is_stash: flag,
    is_extra_expense: flag,
    expense_type: oneOf(EXTRA_EXPENSE_TYPES.map(({ value }) => value)),
    tags: list,
    occasion: oneOf(['christmas', 'birthday', 'custom'], 'christmas'),
    occasion_year: year,
    gift_year: year,
    retailer_name: text,
    retailer_url: safeHttpUrl,
    source_url: safeHttpUrl,
    brand: text,
    image: safeHttpUrl,
    images: links,
    description: text,
    notes: text,
    selected_options: options,
    purchase_date: date,
    purchased_by_other: flag,
    purchased_by_other_name: text,
    purchased_by_other_date: date,
    ordered: flag,
    ordered_date: date,
    delivered: flag,
    delivered_date: date,
    wrapped: flag,
    wrapped_date: date,
    storage_location: text,
    receipt_image: safeHttpUrl,
    return_by: date,
    return_resolved: flag,
    reminder_date: date,
    reminder_note: text,
    enrichment_status: oneOf(['partial', 'failed']),
    enrichment_error: text,
    created_at: moment,
  },
  birthday_plans: {
    year,
    budget,
    party_budget: budget,
    skip_gift: flag,
    reminder_lead_days: whole(0, 365, 42),
    party_checklist_completed: list,
    wrap_up_status: oneOf(['pending', 'skipped', 'completed']),
    wrap_up_started_date: date,
    wrap_up_completed_date: date,
    wrap_up_snoozed_until: date,
  },
  birthday_party_expenses: {
    year,
    name,
    category: (value) => text(value) ?? 'other',
    total_cost: budget,
    paid_amount: budget,
    created_at: moment,
  },
  received_gifts: {
    birthday_year: year,
    gift_name: name,
    exact_product: text,
    brand: text,
    product_family: text,
    variant_detail: text,
    giver_name: text,
    reaction: oneOf(Object.keys(receivedGiftReactions)),
    notes: text,
    source: oneOf(['manual', 'superagent'], 'manual'),
    // Just an outright false counts as unconfirmed. A file without this field gives true, the
    // reverse of flag.
    confirmed: (value) => value !== false,
    created_at: moment,
  },
  traditions: {
    occasion: name,
    name,
    notes: text,
    timing_note: text,
    archived_at: moment,
    created_at: moment,
  },
  tradition_occurrences: { occasion_year: whole(1900, 9999), completed_at: moment },
  gift_memory_prompt_dismissals: { field: text, suggestion: text, created_at: moment },
  personal_wishlist_items: {
    name: nameOfWish,
    image: safeHttpUrl,
    price: amount,
    product_url: safeHttpUrl,
    notes: text,
    retailer_name: text,
    brand: text,
    selected_options: (value) => options(value) ?? {},
  },
}

/**
 * keptOf takes even missing settings for an empty object, so a file without them still gives
 * onboarding_completed false and last_mode 'christmas'. The mode is trimmed before it is compared.
 */
export const restoredSettings = {
  christmas_settings: {
    // Null keeps what a new household starts with.
    active_year: whole(2020, 2100),
    household_name: text,
    onboarding_completed: flag,
  },
  birthday_settings: { last_mode: (value: unknown) => oneOf(['birthday'], 'christmas')(text(value)?.trim()) },
}
