import { useMemo, useState } from 'react'
import { type HouseholdClaims, useHouseholdClaims } from '~/app/planning/claims/use-household-claims'
import { useOpened } from '~/app/planning/forms/opened'
import { buildMarkBoughtPatch } from '~/app/planning/gifts/purchase'
import { selectCurrentPlanItems } from '~/app/planning/plans/plan-timing'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Item } from '~/app/planning/records'
import { useGiftSaving } from '~/app/planning/saving/use-gift-saving'
import type { PlanningView } from '~/app/planning/use-planning'
import { openedLater } from '~/app/ui/overlays/opened-later'

const MarkBoughtSheet = openedLater(
  async () => (await import('~/app/planning/buying/mark-bought-sheet')).MarkBoughtSheet,
  ({ item }) => item,
)

export type Buying = ReturnType<typeof useBuying>

interface BuyingPage {
  /** Which of the gifts to buy it lists; all of them if it doesn't say. The same function as long as they are. */
  lists?: (gift: Item) => boolean
  onBought: (gift: Item) => void
}

/** What is left to buy in a plan and nobody else in the household is buying, and how to reserve and buy it. */
export function useBuying(planning: PlanningView, plan: PlanningMode, { lists, onBought }: BuyingPage) {
  const { householdId, allItems } = planning
  const claims = useHouseholdClaims(householdId)
  const saving = useGiftSaving(householdId)
  const [opened, setOpened] = useState<{ id: string; price?: number | null | undefined } | null>(null)

  const gift = useOpened(
    opened?.id ?? null,
    allItems.find(({ id }) => id === opened?.id),
  )
  const { toBuy, gifts } = useLeftToBuy(planning, plan, claims, lists)
  const steps = useMemo(
    () => ({ claims, buy: ({ id }: Item, price?: number | null) => setOpened({ id, price }) }),
    [claims],
  )

  return {
    claims,
    toBuy,
    /** Those that are left to us. */
    gifts,
    /** How many others in the household take care of. */
    hiddenCount: toBuy.length - gifts.length,
    /** For the buttons of the list. */
    steps,
    /** Has its place anywhere on the page. */
    sheet: (
      <MarkBoughtSheet
        // As it is now, also when somebody else has just bought it.
        item={gift}
        price={opened?.price}
        onOpenChange={() => setOpened(null)}
        onConfirm={(amount, options, gift) =>
          saving.change(gift, (now) => buildMarkBoughtPatch(now, amount, options), onBought, {
            inForm: true,
          })
        }
      />
    ),
  }
}

/** The gifts of a plan that are to be bought, and those of them that nobody else in the household takes care of. */
export function useLeftToBuy(
  { allItems, activeRooms, activeYear }: PlanningView,
  plan: PlanningMode,
  claims: HouseholdClaims,
  lists?: BuyingPage['lists'],
) {
  // The lists are long, and a sheet that opens over them changes nothing in them.
  const toBuy = useMemo(() => {
    const listed = allItems.filter((gift) => gift.status === 'need_to_get' && lists?.(gift) !== false)
    return selectCurrentPlanItems(listed, activeRooms, plan, activeYear)
  }, [allItems, activeRooms, plan, activeYear, lists])
  const gifts = useMemo(() => toBuy.filter((gift) => claims.stateOf(gift) !== 'theirs'), [toBuy, claims])
  return { toBuy, gifts }
}
