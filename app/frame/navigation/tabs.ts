import { BadgePercent, CircleUserRound, Gift, Heart, Store } from 'lucide-react'

/** The parts of the planner, as they stand at the foot of its pages. */
export const tabs = [
  { section: 'plans', label: 'Plans', Icon: Gift, to: '/all-plans' },
  { section: 'favourites', label: 'Favourites', Icon: Heart, to: '/favourites' },
  { section: 'offers', label: 'Deals & Offers', Icon: BadgePercent, to: '/offers' },
  { section: 'shops', label: 'Shops', Icon: Store, to: '/shops' },
  { section: 'account', label: 'Account', Icon: CircleUserRound, to: '/settings' },
] as const

export type Tab = (typeof tabs)[number]
