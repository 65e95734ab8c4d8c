import { parseLocalDate } from '~/app/core/calendar/local-date'
import { type ItemFormMode, isHandmadeForm } from './item-form-payload'
import type { ItemFormValues } from './item-form-values'

/** The first thing that is wrong with what was entered, and where. */
export interface ItemFormProblem {
  field: keyof ItemFormValues
  message: string
}

/** `people` are those a saved gift is for: without any, no list would show it. */
export function validateItemForm(
  entries: ItemFormValues,
  mode: ItemFormMode,
  people: readonly string[] = [],
): ItemFormProblem | null {
  const { name, purchaseDate, occasion, roomIds } = entries
  if (!name.trim()) return { field: 'name', message: 'Give this a name.' }
  const problem = checkOffer(entries, isHandmadeForm(mode, entries) ? 'Estimated cost' : 'Price')
  if (problem) return problem
  if (purchaseDate && !(purchaseDate.startsWith('20') && parseLocalDate(purchaseDate))) {
    return { field: 'purchaseDate', message: 'Choose a valid date purchased.' }
  }
  if (mode === 'gift' && occasion === 'birthday' && roomIds.length !== 1) {
    return { field: 'roomIds', message: 'Choose one person for this birthday gift.' }
  }
  if (mode === 'gift' && people.length > 0 && roomIds.length === 0) {
    return { field: 'roomIds', message: 'Choose who this gift is for.' }
  }
  return null
}

/** What it costs, how many there are and where it is sold. */
export function checkOffer(
  { price, quantity, retailerUrl }: ItemFormValues,
  priceLabel = 'Price',
): ItemFormProblem | null {
  if (!(Number(price) >= 0 && Number.isFinite(Number(price)))) {
    return { field: 'price', message: `${priceLabel} must be zero or more.` }
  }
  if (!(Number.isInteger(Number(quantity)) && Number(quantity) >= 1)) {
    return { field: 'quantity', message: 'Quantity must be a whole number of 1 or more.' }
  }
  if (!isBlankOrLink(retailerUrl)) {
    return { field: 'retailerUrl', message: 'Product link must start with http:// or https://' }
  }
  return null
}

export const isBlankOrLink = (text: string) => /^(https?:\/\/\S+)?$/i.test(text.trim())
