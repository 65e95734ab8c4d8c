import { toast } from 'sonner'
import type { Item } from '../records'

/** Says that a gift was saved. Somebody who chose a similar gift instead left this one as it was. */
export function tellEdited(gift: Item, saved: Item, done = 'Gift updated') {
  if (saved.id === gift.id) toast.success(done)
  else toast.info(`“${gift.name}” was not changed`)
}
