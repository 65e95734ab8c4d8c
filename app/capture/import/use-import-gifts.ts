import { useQueryClient } from '@tanstack/react-query'
import { useRef } from 'react'
import { isRefusal } from '~/app/core/backend/refused'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { countOf } from '~/app/core/text/count-of'
import { showGift } from '~/app/planning/gifts/gift-lists'
import { birthdayObstacle } from '~/app/planning/people/birthday'
import { removeGiftPhoto, uploadGiftPhoto } from '~/app/planning/photos/gift-photos'
import { addGift } from '~/app/planning/saving/create-gift'
import { tellExisting } from '~/app/planning/saving/use-gift-saving'
import { type PlanningView, usePlanningInvalidator } from '~/app/planning/use-planning'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import { type ImportQueueRow, importPrice } from './import-queue'
import { type ImportChoices, importedGift } from './imported-gift'
import { isPictureForOne } from './own-notes'
import type { ImportQueue } from './use-import-queue'

interface ImportOptions {
  planning: PlanningView
  importQueue: ImportQueue
  choices: ImportChoices
  /** Saved with the gifts that have no picture of their own, where it is for one person. */
  photo: File | null
  /** Called after each gift, with the rows that still wait. */
  onImported: (waiting: ImportQueueRow[]) => void
  /** Called at the end, once at least one gift was imported. */
  onEnd: (waiting: ImportQueueRow[]) => Promise<unknown>
}

/** Saves the selected rows one after another. What can't be saved stays in the queue and says why. */
export function useImportGifts({ planning, importQueue, choices, photo, ...tell }: ImportOptions) {
  const { householdId, rooms, activeRooms, activeYear } = planning
  const queryClient = useQueryClient()
  const refresh = usePlanningInvalidator(householdId)
  const [isImporting, once] = useOnce()
  /** Where their gift may be saved already, trying again with the same photo makes no second gift. */
  const stored = useRef(new Map<File, string>())
  /** What came with each picture, also once it is imported. */
  const pictured = useRef(new Map<string, ImportQueueRow>())

  async function importSelectedGifts() {
    const rows = importQueue.current().filter(isToImport)
    if (householdId && rows.length > 0) await once(() => importRows(householdId, rows))
  }

  async function importRows(householdId: string, rows: ImportQueueRow[]) {
    for (const row of importQueue.current()) {
      const picture = pictureOf(row)
      if (picture) pictured.current.set(row.id, { ...row, photo: picture })
    }
    try {
      for (const file of new Set(rows.map(photoOf))) {
        if (!file || stored.current.has(file)) continue
        stored.current.set(file, await uploadGiftPhoto(householdId, file))
      }
    } catch (error) {
      await removeUnusedPhotos()
      const description = describeRecoveryAction(error, 'Try sharing the photo again.')
      return toast.error("Couldn't save the shared photo", { description })
    }

    let [count, settled] = [0, 0]
    const failed: string[] = []
    for (const row of rows) {
      const imported = await importRow(householdId, row)
      if ('note' in imported) {
        failed.push(imported.note)
        importQueue.changeRow(row.id, () => ({ state: 'check', message: imported.message }))
        continue
      }
      settled += 1
      if (imported.isNew) count += 1
      else tellExisting(imported.item, imported.isMoved)
      importQueue.remove(row.id)
      tell.onImported(importQueue.current())
    }

    void refresh()
    const isLeftOut = rows.some((row) => pictureOf(row) && !photoOf(row))
    const description = isLeftOut && 'The picture was not saved with them, as it may show gifts for others.'
    if (count > 0) toast.success(`${countOf(count, 'gift')} imported`, description ? { description } : {})
    if (failed.length > 0) {
      const title = `${countOf(failed.length, 'gift needs', 'gifts need')} another look`
      toast.error(title, { description: failed.join(', ') })
    }
    if (settled > 0) await tell.onEnd(importQueue.current())
    await removeUnusedPhotos()
  }

  const pictureOf = (row: ImportQueueRow) => row.photo ?? photo

  /** The picture that is saved with it. */
  function photoOf(row: ImportQueueRow) {
    const picture = pictureOf(row)
    const cameWithIt = [...pictured.current.values()].filter(({ photo }) => photo === picture)
    return isPictureForOne(cameWithIt, rooms) ? picture : null
  }

  /** Also where people kept a gift that was there before. */
  async function removeUnusedPhotos() {
    for (const [file, reference] of stored.current) {
      if (await removeGiftPhoto(reference)) stored.current.delete(file)
    }
  }

  /** Answers with what is wrong, or with the saved gift, which may have been there before. */
  async function importRow(householdId: string, row: ImportQueueRow) {
    const price = importPrice(row.price)
    if (price === undefined) {
      return {
        note: `${row.name.trim()}: check the price`,
        message: 'Check the price before importing this gift.',
      }
    }
    const room = activeRooms.find(({ id }) => id === row.roomId)
    const obstacle = choices.occasion === 'birthday' && room && birthdayObstacle(room)
    if (obstacle) return { note: row.name.trim(), message: obstacle }
    const file = photoOf(row)
    const photo = (file && stored.current.get(file)) ?? null
    try {
      const about = { row, price, room, people: rooms, photo }
      const values = importedGift({ ...choices, ...about, activeChristmasYear: activeYear })
      const imported = await addGift(householdId, values, room ? [room.id] : [])
      showGift(queryClient, imported.item)
      if (row.url) void enrich(imported.item.id, row.url, row)
      return imported
    } catch (error) {
      console.warn('A gift could not be imported', error instanceof Error ? error.message : error)
      const message = isRefusal(error)
        ? error.message
        : "Couldn't import this gift. Review the details and try again."
      return { note: row.name.trim(), message }
    }
  }

  /** The server completes the saved gift with what the shop's page tells. The gift is there without it, too. */
  async function enrich(itemId: string, sourceUrl: string, { name, notes }: ImportQueueRow) {
    try {
      const { enrichSharedItem } = await import('~/app/products/lookup/product-lookup.functions')
      await enrichSharedItem({
        data: { itemId, sourceUrl, shareTitle: name, shareText: notes, selections: {} },
      })
      await refresh()
    } catch {
      // The link stays with the gift.
    }
  }

  return { isImporting, importSelectedGifts }
}

export const isToImport = ({ selected, name }: ImportQueueRow) => selected && !!name.trim()
