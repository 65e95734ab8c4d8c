import { useLocation, useNavigate } from '@tanstack/react-router'
import { BadgePercent, CircleUserRound, Gift, Heart, Store } from 'lucide-react'
import { readResumeContext } from '~/app/core/remembered/resume-context'
import { useUnseenOffers } from '~/app/deals/offers/use-unseen-offers'
import { BottomTabs } from '~/app/ui/page/bottom-tabs'
import { sectionForPath } from './sections'

const tabs = [
  { section: 'plans', label: 'Plans', Icon: Gift, to: '/all-plans' },
  { section: 'favourites', label: 'Favourites', Icon: Heart, to: '/favourites' },
  { section: 'offers', label: 'Deals & Offers', Icon: BadgePercent, to: '/offers' },
  { section: 'shops', label: 'Shops', Icon: Store, to: '/shops' },
  { section: 'account', label: 'Account', Icon: CircleUserRound, to: '/settings' },
] as const

export function BottomNavigation({ userId }: { userId: string | null }) {
  const navigate = useNavigate()
  const current = useLocation({ select: ({ pathname }) => sectionForPath(pathname) })
  const hasUnseenOffers = useUnseenOffers()
  const open = ({ section, to }: (typeof tabs)[number]) => {
    // Coming from elsewhere, Account opens where it was left.
    const left = userId && section === 'account' && current !== 'account' && readResumeContext(userId).account
    return left ? navigate({ href: left }) : navigate({ to })
  }
  return (
    <BottomTabs
      label="Primary navigation"
      tabs={tabs}
      isCurrent={({ section }) => section === current}
      newsOf={({ section }) =>
        section === 'offers' && section !== current && hasUnseenOffers && 'New deals and offers available'
      }
      onOpen={open}
    />
  )
}
