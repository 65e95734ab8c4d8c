/*
 * Picks the single next step for a birthday by going down a fixed order in which the first match
 * wins: buy a gift, wrap one, or add an idea. Null, for done, is reached only when the first two
 * do not apply and something has been bought.
 */
import { useNavigate } from '@tanstack/react-router'
import { nextAffordableStep } from '~/app/deals/to-buy/next-gift'
import type { Item, ItemStatus, Room } from '~/app/planning/records'
import type { birthdayFigures } from './birthday-figures'
import type { NextAction } from './plan-overview-card'

interface Standing {
  person: Room
  gifts: Item[]
  figures: ReturnType<typeof birthdayFigures>
  onAdd: () => void
  showTab: (tab: ItemStatus) => void
}

/** The one thing to do next for a birthday; null when everything is done. */
export function useNextAction({ person, gifts, figures, onAdd, showTab }: Standing): NextAction | null {
  const navigate = useNavigate()
  const toBuy = nextAffordableStep(gifts)
  if (toBuy) {
    return {
      message: toBuy.title,
      label: 'View cheapest gifts first',
      onSelect: () =>
        void navigate({
          to: '/affordable-shopping',
          search: { scope: 'birthday', recipient: person.id },
        }),
    }
  }
  // With 2 of 3 wrapped, one more is asked for. With nothing to wrap, 0 is not less than 0 and the
  // search goes on.
  if (figures.wrapped < figures.wrappingEligible) {
    return {
      message: `Wrap one of ${person.name}'s gifts.`,
      label: 'View bought gifts',
      onSelect: () => showTab('bought'),
    }
  }
  // Tells a finished birthday from one that has not been started: neither has anything to buy or
  // wrap, but only the finished one has bought gifts.
  if (figures.bought > 0) return null
  return { message: `Add a gift idea for ${person.name}.`, label: 'Add gift', onSelect: onAdd }
}
