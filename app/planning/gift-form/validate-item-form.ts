import { parseLocalDate } from '~/app/core/calendar/local-date'
import { birthdayObstacle } from '../people/birthday'
import { isGiftPhotoReference } from '../photos/photo-reference'
import type { Item, Room } from '../records'
import { type ItemFormMode, isHandmadeForm } from './item-form-payload'
import type { ItemFormValues } from './item-form-values'

/** The first thing that is wrong with what was entered, and where. */
export interface ItemFormProblem {
  field: keyof ItemFormValues
  message: string
}

/** `item` is the gift as it was saved, and `rooms` are the people there are. */
export function validateItemForm(
  entries: ItemFormValues,
  mode: ItemFormMode,
  item: Pick<Item, 'room_ids' | 'occasion'> | null = null,
  rooms: readonly Room[] = [],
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
  const obstacle = mode === 'gift' && occasion === 'birthday' && obstacleToBirthdayGift(roomIds, item, rooms)
  if (obstacle) return { field: 'occasion', message: obstacle }
  // For nobody, no list would show it.
  if (mode === 'gift' && item?.room_ids.length && roomIds.length === 0) {
    return { field: 'roomIds', message: 'Choose who this gift is for.' }
  }
  return null
}

/** A birthday gift that is one already can be changed, whatever became of the birthday. */
export function obstacleToBirthdayGift(
  [roomId]: readonly string[],
  item: Pick<Item, 'room_ids' | 'occasion'> | null,
  rooms: readonly Room[],
) {
  const person = rooms.find(({ id }) => id === roomId)
  const isPlanned = item?.occasion === 'birthday' && item.room_ids.includes(roomId ?? '')
  return person && !isPlanned && birthdayObstacle(person)
}

/** What it costs, how many there are, where it is sold and what it looks like. */
export function checkOffer(
  { price, quantity, retailerUrl, image }: ItemFormValues,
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
  if (!isGiftPhotoReference(image) && !isBlankOrLink(image)) {
    return { field: 'image', message: 'Image link must start with http:// or https://' }
  }
  return null
}

const isBlankOrLink = (text: string) => /^(https?:\/\/\S+)?$/i.test(text.trim())
