import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useWhenBack } from '~/app/auth/use-when-back'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import type { Item, Room } from '~/app/planning/records'
import { doneOrFound } from '~/app/planning/saving/done-or-found'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import { manageSharedList, type SharedGiftListState } from './shared-list'

const noLink: SharedGiftListState = {
  exists: false,
  active: false,
  restricted: false,
  token: null,
  item_ids: [],
  secret_item_ids: [],
}

/**
 * The family link of one person, and which gifts are ticked for it. While its sheet is open a tick stays as it was made:
 * what changes elsewhere only takes gifts away that are no longer to buy.
 */
export function useFamilyLink(person: Room, shareable: Item[], open: boolean) {
  const [link, setLink] = useState(noLink)
  const [ticked, setTicked] = useState<string[]>([])
  const [made, setMade] = useState<string | null>(null)
  const [isLoading, setLoading] = useState(false)
  const [isBusy, once] = useOnce()
  const changes = useRef(0)
  const offered = shareable.filter(({ id }) => !link.secret_item_ids.includes(id))
  const chosen = ticked.filter((id) => offered.some((gift) => gift.id === id))

  const begin = useEffectEvent((state: SharedGiftListState) => {
    setLink(state)
    setMade(null)
    setTicked(state.exists ? state.item_ids : shareable.map(({ id }) => id))
  })
  useEffect(() => {
    if (!open) return
    let isCurrent = true
    setLoading(true)
    manageSharedList('get', person.id)
      .then(
        (state) => isCurrent && begin(state),
        (error) => isCurrent && tellNotLoaded(error),
      )
      .finally(() => isCurrent && setLoading(false))
    return () => {
      isCurrent = false
    }
  }, [open, person.id])

  // What the link shows may have changed, here or on another device of the owner.
  const readAgain = useEffectEvent(async () => {
    if (!open || isLoading || isBusy) return
    const before = changes.current
    const state = await manageSharedList('get', person.id).catch(() => null)
    if (state && changes.current === before) setLink(state)
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: read again for them, not with them.
  useEffect(() => void readAgain(), [shareable])
  useWhenBack(readAgain)

  /** The link as it is now, if it is as it should be. */
  async function linkIf(isDone: (link: SharedGiftListState) => boolean) {
    const now = await manageSharedList('get', person.id)
    return isDone(now) ? now : null
  }

  const run = (failure: string, change: () => Promise<void>) =>
    once(async () => {
      changes.current += 1
      try {
        await change()
      } catch (error) {
        tellFailedChange(failure, error)
        // It may have happened all the same: nobody hands on a link that was replaced.
        await manageSharedList('get', person.id).then(setLink, () => {})
      }
    })

  return {
    link,
    /** What the link can show. */
    offered,
    chosen,
    choose: setTicked,
    /** Whether the link shows what is ticked, and nothing else. */
    isSaved: chosen.length === link.item_ids.length && chosen.every((id) => link.item_ids.includes(id)),
    /** The link that was made here last. */
    made,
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
        if (!link.active) setMade(saved.token)
        setTicked((now) => now.filter((id) => !chosen.includes(id) || saved.item_ids.includes(id)))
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
        setMade(null)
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
        setMade(replaced.token)
        toast.success('New link created', { description: 'The old link no longer works.' })
      }),
  }
}

const isSame = (one: string[], other: string[]) =>
  one.length === other.length && one.every((id) => other.includes(id))

const tellNotLoaded = (error: unknown) =>
  void toast.error("Couldn't load sharing settings", { description: describeRecoveryAction(error) })
