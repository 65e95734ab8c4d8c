import { useQueryClient } from '@tanstack/react-query'
import { toast } from '~/app/ui/notices/toast'
import { refreshPeopleAndGifts } from '../change-version'
import { hideGift, showGift } from '../gifts/gift-lists'
import { formatGiftStatus } from '../gifts/gift-type'
import { isGiftInboxItem } from '../gifts/stash-gift'
import type { Item, ItemValues } from '../records'
import { changeGift, type GiftChange, removeGift } from './change-gift'
import { addGift } from './create-gift'
import { takeDetailsOf } from './take-existing'
import { type Done, type FailureWords, type Telling, useSaving } from './use-saving'

export type GiftSaving = ReturnType<typeof useGiftSaving>

interface ChangeOptions extends FailureWords {
  /** Who the gift is for from now on. Left out, that stays. */
  people?: readonly string[] | null
}

/**
 * How a page saves gifts. What it does to one gift is done in turn, each change on top of the one before, and
 * shows on all lists at once. Each answers a `SaveResult`, and a toast has told people already.
 *
 *     const gifts = useGiftSaving(planning.householdId)
 *     gifts.change(gift, (now) => buildProgressFlagPatch(now, 'wrapped', true), 'Wrapped')
 */
export function useGiftSaving(householdId: string | null | undefined) {
  const queryClient = useQueryClient()
  const save = useSaving(householdId)

  /** Any other way to save a gift, which answers it. */
  const write = (work: () => Promise<Item>, done: Done<Item>, words?: Telling) =>
    save(
      async () => {
        const gift = await work()
        showGift(queryClient, gift)
        return gift
      },
      done,
      words,
    )

  return {
    write,
    /** `done` also hears whether the gift was on this very list already. */
    add(
      values: ItemValues,
      people: readonly string[],
      done: string | ((gift: Item, wasThere: boolean) => unknown),
      words?: FailureWords,
    ) {
      let [wasThere, isMoved] = [false, false]
      const add = async () => {
        if (!householdId) throw new Error('The household is not known yet.')
        const { item, ...added } = await addGift(householdId, values, people)
        isMoved = !added.isNew && added.isMoved
        wasThere = !added.isNew && !isMoved
        return item
      }
      const tell = (gift: Item) => {
        if (typeof done !== 'string') return done(gift, wasThere)
        return wasThere || isMoved ? tellExisting(gift, isMoved) : toast.success(done)
      }
      return write(add, tell, words)
    },

    async change(gift: Item, change: GiftChange, done: Done<Item>, { people, ...words }: ChangeOptions = {}) {
      const isIdea = gift.is_stash && isGiftInboxItem(gift)
      let isCompleted = false
      const work = async () => {
        const saved = await changeGift(gift, change, people)
        if (saved.id === gift.id || !isIdea) return saved
        const told = await takeDetailsOf(gift, saved)
        isCompleted = told !== saved
        return told
      }
      const tell = (saved: Item) => {
        // Somebody who chose a similar gift instead left this one as it was.
        if (saved.id !== gift.id && isIdea) tellUsed(saved, isCompleted)
        else if (saved.id !== gift.id) toast.info(`“${gift.name}” was not changed`)
        else if (typeof done === 'string') toast.success(done)
        else return done(saved)
      }
      const result = await write(work, tell, { about: gift.id, ...words })
      if (!result.ok && result.why === 'gone') hideGift(queryClient, gift)
      return result
    },

    /** Changes several gifts, each on its own. The page tells how that went; the results are in their order. */
    async changeEach(gifts: readonly Item[], change: (now: Item) => ItemValues) {
      const results = await Promise.allSettled(gifts.map((gift) => changeGift(gift, change)))
      for (const result of results) if (result.status === 'fulfilled') showGift(queryClient, result.value)
      if (householdId) void refreshPeopleAndGifts(queryClient, householdId)
      return results
    },

    async remove(gift: Item, done: Done<Item>, words?: FailureWords) {
      const result = await save(() => removeGift(gift), done, { about: gift.id, ...words })
      if (result.ok) hideGift(queryClient, gift)
      return result
    },
  }
}

/** In place of a gift that was to be added, somebody chose this one. */
export function tellExisting({ name, status, gift_type }: Item, isMoved = false) {
  const description = isMoved && `It is under “${formatGiftStatus(status, gift_type)}” now.`
  toast.info(`“${name}” was already saved`, description ? { description } : {})
}

/** In place of an idea from the inbox, somebody chose this one. */
function tellUsed({ name }: Item, isCompleted: boolean) {
  const news = isCompleted ? "It now has your idea's details too. " : ''
  toast.info(`“${name}” was already saved`, { description: `${news}The idea stays in Gift Inbox.` })
}
