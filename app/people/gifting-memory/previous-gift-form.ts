/*
 * Holds the starting entries, the check and the conversion for an earlier gift that is typed in.
 * Everything stays text until `buildPreviousGiftValues`, which converts the year and the price
 * without testing them, so `checkPreviousGift` has to pass first.
 */
import { REACTION_TAG_PREFIX } from '~/app/planning/journey/gift-reaction'
import type { ItemValues } from '~/app/planning/records'
import type { FormProblem } from '~/app/planning/saving/use-form-saving'
import type { CurrentPlan } from './previous-gifts'
import { planValues } from './quick-add'

/** A gift from before people planned here, as it is typed. */
export interface PreviousGiftEntries {
  year: string
  name: string
  price: string
  reaction: string
  brand: string
  retailer: string
  link: string
  image: string
  notes: string
}

export const earliestYear = 1900

export const newPreviousGift = (currentYear: number): PreviousGiftEntries => ({
  year: `${Math.max(earliestYear, currentYear - 1)}`,
  name: '',
  price: '',
  reaction: '',
  brand: '',
  retailer: '',
  link: '',
  image: '',
  notes: '',
})

/**
 * Gives the first problem only, in the order year, price, link, image, or null. The name isn't
 * looked at here; the sheet disables its save button while that is blank.
 */
export function checkPreviousGift(
  entries: PreviousGiftEntries,
  currentYear: number,
): FormProblem<PreviousGiftEntries> | null {
  const year = validatePreviousGiftYear(entries.year, currentYear)
  if (year) return { field: 'year', message: year }
  // A blank price becomes 0 and passes, which makes it optional. "4,50" becomes NaN and is
  // refused.
  const price = Number(entries.price)
  if (!Number.isFinite(price) || price < 0) return { field: 'price', message: 'Price must be zero or more.' }
  if (!isLinkOrBlank(entries.link)) return { field: 'link', message: `Product link ${linkRule}` }
  return isLinkOrBlank(entries.image) ? null : { field: 'image', message: `Image URL ${linkRule}` }
}

function validatePreviousGiftYear(text: string, currentYear: number) {
  const year = Number(text)
  if (!Number.isInteger(year)) return 'Enter a whole year.'
  if (year < earliestYear) return `Year must be ${earliestYear} or later.`
  return year < currentYear ? null : `Choose a year before ${currentYear}.`
}

const linkRule = 'must start with http:// or https://'
/**
 * The text is trimmed first, but a space inside it fails, as `\S+` has to reach the end.
 */
const isLinkOrBlank = (text: string) => !text.trim() || /^https?:\/\/\S+$/i.test(text.trim())

export function buildPreviousGiftValues(
  entries: PreviousGiftEntries,
  occasion: CurrentPlan['occasion'],
): ItemValues & { name: string } {
  // Blank has to be caught before `Number`, which would record it as a price of 0. A typed "0"
  // stays 0.
  const price = entries.price.trim() ? Number(entries.price) : null
  return {
    name: entries.name.trim(),
    price,
    actual_price: price,
    status: 'bought',
    tags: entries.reaction ? [REACTION_TAG_PREFIX + entries.reaction] : [],
    ...planValues({ occasion, year: Number(entries.year) }),
    retailer_name: textOrNull(entries.retailer),
    retailer_url: textOrNull(entries.link),
    brand: textOrNull(entries.brand),
    image: textOrNull(entries.image),
    notes: textOrNull(entries.notes),
  }
}

/**
 * Needs `||` rather than `??`, since trimmed blanks are an empty string and not null.
 */
const textOrNull = (text: string) => text.trim() || null
