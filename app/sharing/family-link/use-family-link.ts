import { useEffect, useState } from 'react'
import { toast } from 'sonner'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import type { Item, Room } from '~/app/planning/records'
import { doneOrFound } from '~/app/planning/saving/done-or-found'
import { manageSharedList, type SharedGiftListState } from './shared-list'

const noLink: SharedGiftListState = {
  exists: false,
  active: false,
  restricted: false,
  token: null,
  item_ids: [],
}

/**
 * The family link of one person, and which gifts are chosen for it. It is read anew whenever the gifts change while its
 * sheet is open.
 */
export function useFamilyLink(person: Room, shareable: Item[], open: boolean) {
  const [link, setLink] = useState(noLink)
  const [chosen, setChosen] = useState<string[]>([])
  const [isLoading, setLoading] = useState(false)
  const [isBusy, setBusy] = useState(false)

  useEffect(() => {
    if (!open) return
    let isCurrent = true
    setLoading(true)
    manageSharedList('get', person.id)
      .then(
        (state) => {
          if (!isCurrent) return
          const ids = shareable.map(({ id }) => id)
          setLink(state)
          setChosen(state.exists ? state.item_ids.filter((id) => ids.includes(id)) : ids)
        },
        (error) => {
          if (isCurrent) failed("Couldn't load sharing settings", error)
        },
      )
      .finally(() => isCurrent && setLoading(false))
    return () => {
      isCurrent = false
    }
  }, [open, person.id, shareable])

  /** The link as it is now, if it is as it should be. */
  async function linkIf(isDone: (link: SharedGiftListState) => boolean) {
    const now = await manageSharedList('get', person.id)
    return isDone(now) ? now : null
  }

  async function run(failure: string, change: () => Promise<void>) {
    if (isBusy) return
    setBusy(true)
    try {
      await change()
    } catch (error) {
      failed(failure, error, { mayHaveSaved: true })
      // It may have happened all the same: nobody hands on a link that was replaced.
      await manageSharedList('get', person.id).then(setLink, () => {})
    }
    setBusy(false)
  }

  return {
    link,
    chosen,
    setChosen,
    isLoading,
    isBusy,
    save: () =>
      run("Couldn't save the shared list", async () => {
        if (chosen.length === 0) return
        const saved = await doneOrFound(
          () =>
            manageSharedList('save', person.id, chosen, {
              householdId: person.household_id,
              trackCreated: !link.exists,
            }),
          () => linkIf(({ active, item_ids }) => active && isSame(item_ids, chosen)),
        )
        setLink(saved)
        setChosen(saved.item_ids)
        toast.success(link.exists ? 'Shared list updated' : 'Share link created', {
          description: 'Only the gifts you selected are visible on the family link.',
        })
      }),
    stop: () =>
      run("Couldn't stop sharing", async () => {
        await doneOrFound(
          () => manageSharedList('stop', person.id),
          () => linkIf(({ active }) => !active),
        )
        setLink((before) => ({ ...before, active: false }))
        toast.success('Sharing stopped', {
          description: 'The existing family link no longer opens this list.',
        })
      }),
    replace: () =>
      run("Couldn't replace the link", async () => {
        const replaced = await doneOrFound(
          () => manageSharedList('regenerate', person.id),
          () => linkIf(({ token }) => token !== link.token),
        )
        setLink(replaced)
        toast.success('New link created', { description: 'The old link no longer works.' })
      }),
  }
}

const isSame = (one: string[], other: string[]) =>
  one.length === other.length && one.every((id) => other.includes(id))

const failed = (title: string, error: unknown, about?: { mayHaveSaved: boolean }) =>
  void toast.error(title, { description: describeRecoveryAction(error, undefined, about) })
