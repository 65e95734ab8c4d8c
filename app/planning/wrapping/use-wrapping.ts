import { useState } from 'react'
import { countOf } from '~/app/core/text/count-of'
import { toast } from '~/app/ui/notices/toast'
import type { Item } from '../records'
import { toastWithUndo } from '../saving/undo-toast'
import { useGiftSaving } from '../saving/use-gift-saving'
import { asWrapped, saveWrappedTogether } from './save-wrapped'
import { tellNotUnwrapped } from './tell-not-unwrapped'
import { selectWrappingPile } from './wrapping'

/** The wrapping pile of a plan's gifts, and how gifts leave it: one at a time or together, always with a way back. */
export function useWrapping(householdId: string | undefined, gifts: readonly Item[]) {
  const saving = useGiftSaving(householdId)
  const [wrappedHere, setWrappedHere] = useState<readonly string[]>([])
  const [ticked, setTicked] = useState<readonly string[]>([])
  const [busy, setBusy] = useState<readonly string[]>([])
  const [justWrapped, setJustWrapped] = useState(0)
  /** How many gifts of the pile stand before the next one to wrap. */
  const [done, setDone] = useState<number | null>(null)

  const pile = selectWrappingPile(gifts)
  const selected = pile.filter(({ id }) => ticked.includes(id))

  const wrap = (gift: Item) =>
    whileBusy([gift], () =>
      saving.change(
        gift,
        asWrapped(true),
        (wrapped) => {
          leavePile([wrapped])
          setJustWrapped(1)
          toastWithUndo('Marked as wrapped', () => unwrap(wrapped), gift.name)
        },
        { failed: "Couldn't update wrapping" },
      ),
    )

  const unwrap = (gift: Item) =>
    whileBusy([gift], async () => {
      const failed = "Couldn't undo that wrapping change"
      await saving.change(gift, asWrapped(false), 'Wrapping change undone', { failed })
      returnToPile()
    })

  const wrapSelected = () =>
    whileBusy(selected, async () => {
      const { saved, failed } = await saveWrappedTogether(saving, selected, true)
      setTicked(idsOf(failed))
      if (failed.length > 0) {
        toast.error(`${countOf(failed.length, 'gift is', 'gifts are')} still selected to retry`, {
          description: failed.map(({ name }) => name).join(', '),
        })
      }
      if (saved.length === 0) return
      leavePile(saved)
      if (failed.length === 0) setJustWrapped(saved.length)
      toastWithUndo(`${countOf(saved.length, 'gift')} marked as wrapped`, () => unwrapTogether(saved))
    })

  const unwrapTogether = (wrapped: readonly Item[]) =>
    whileBusy(wrapped, async () => {
      const { saved, failed, errors } = await saveWrappedTogether(saving, wrapped, false)
      if (failed.length > 0) tellNotUnwrapped(failed, errors)
      if (saved.length > 0) toast.success(`${countOf(saved.length, 'wrapping change')} undone`)
      returnToPile()
    })

  async function whileBusy(gifts: readonly Item[], work: () => Promise<unknown>) {
    const ids = idsOf(gifts)
    setBusy((others) => [...others, ...ids])
    await work()
    setBusy(without(ids))
  }

  function leavePile(gifts: readonly Item[]) {
    const ids = idsOf(gifts)
    setDone(pile.findIndex(({ id }) => ids.includes(id)))
    setWrappedHere((others) => [...others, ...ids])
    setTicked(without(ids))
  }

  /** Also after a failure: perhaps only the answer got lost, and the gifts come back as soon as that is known. */
  function returnToPile() {
    setDone(null)
    setJustWrapped(0)
  }

  return {
    pile,
    selected,
    busy,
    wrappedCount: gifts.filter((gift) => gift.wrapped).length,
    wrappedHereCount: gifts.filter(({ id, wrapped }) => wrapped && wrappedHere.includes(id)).length,
    /** The one after the gift that was wrapped last. */
    next: done === null ? undefined : (pile[done] ?? pile.at(-1)),
    /** How many gifts the last piece of work wrapped, until somebody goes on. */
    justWrapped,
    goOn: () => setJustWrapped(0),
    tick: ({ id }: Item) => setTicked((all) => (all.includes(id) ? without([id])(all) : [...all, id])),
    tickAllOrNone: () => setTicked(selected.length === pile.length ? [] : idsOf(pile)),
    wrap,
    wrapSelected,
  }
}

const idsOf = (gifts: readonly Item[]) => gifts.map(({ id }) => id)

const without = (ids: readonly string[]) => (all: readonly string[]) => all.filter((id) => !ids.includes(id))
