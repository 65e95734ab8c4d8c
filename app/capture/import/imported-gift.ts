import { captureTags } from '~/app/planning/gifts/capture-source'
import { capturePurchaseFields } from '~/app/planning/gifts/purchase'
import { buildNewGiftOccasionFields } from '~/app/planning/plans/occasion-fields'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import type { ItemValues, Room } from '~/app/planning/records'
import type { ImportQueueRow } from './import-queue'
import { ownNotes } from './own-notes'

/** What is chosen for all gifts of an import. */
export interface ImportChoices {
  occasion: PlanningMode
  importStage: 'idea' | 'bought'
  storageLocation: string
}

interface Import extends ImportChoices {
  row: ImportQueueRow
  price: number | null
  room: Room | undefined
  /** Everybody on the list. */
  people: readonly Room[]
  activeChristmasYear: number
  photo: string | null
}

/** A row of the queue as the gift that is saved. */
export function importedGift({ row, price, room, people, photo, ...chosen }: Import): ItemValues {
  const status = comesInBought(row, chosen) ? 'bought' : 'need_to_get'
  const { occasion, activeChristmasYear } = chosen
  return {
    name: row.name.trim(),
    price,
    status,
    retailer_name: row.retailer.trim() || null,
    retailer_url: row.url ?? null,
    source_url: row.url ?? null,
    enrichment_status: row.url ? 'pending' : null,
    enrichment_error: null,
    image: photo,
    notes: ownNotes(row, room, people) || null,
    gift_type: null,
    tags: captureTags(room?.id ?? null, status, row.source),
    is_stash: !room,
    is_extra_expense: false,
    expense_type: null,
    ...buildNewGiftOccasionFields({ occasion, room, activeChristmasYear }),
    ...capturePurchaseFields(status, price),
    storage_location: chosen.storageLocation.trim() || null,
  }
}

/** Whether it was chosen for all, or a list says so of this one. */
export const comesInBought = (
  { purchase }: Pick<ImportQueueRow, 'purchase'>,
  { importStage }: Pick<ImportChoices, 'importStage'>,
) => importStage === 'bought' || purchase === 'bought'
