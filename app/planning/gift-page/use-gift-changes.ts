import { useEffect, useRef } from 'react'
import type { Item, ItemValues } from '../records'
import { updateGift } from '../saving/save-gift'
import type { Save } from '../saving/use-saving'

export type ChangeGift = ReturnType<typeof useGiftChanges>

/** Changes a gift press by press: each waits for the one before, and builds on what that saved. */
export function useGiftChanges(gift: Item, save: Save) {
  const latest = useRef(gift)
  const last = useRef<Promise<unknown>>(Promise.resolve())
  useEffect(() => {
    latest.current = gift
  }, [gift])

  return (patchOf: (gift: Item) => ItemValues, done: string) => {
    const change = async () => {
      const { id, updated_at } = latest.current
      latest.current = await updateGift(id, patchOf(latest.current), null, updated_at)
    }
    last.current = last.current.then(() => save(change, done))
  }
}
