/*
 * Shows the main tabs and navigates to the one chosen. The section of the current page marks its
 * tab, keeps the Offers tab from announcing news while it is open, and decides where Account
 * leads.
 */
import { useNavigate } from '@tanstack/react-router'
import { readResumeContext } from '~/app/core/remembered/resume-context'
import { usePage } from '~/app/core/routes/page-facts'
import { useUnseenOffers } from '~/app/deals/offers/use-unseen-offers'
import { BottomTabs } from '~/app/ui/page/bottom-tabs'
import { type Tab, tabs } from './tabs'

export function BottomNavigation({ userId }: { userId: string }) {
  const navigate = useNavigate()
  const { section: current } = usePage()
  const hasUnseenOffers = useUnseenOffers()
  const open = ({ section, to }: Tab) => {
    // Coming from elsewhere, Account opens where it was left.
    const left = section === 'account' && current !== 'account' && readResumeContext(userId).account
    // From within Account, left is false, so the tab leads to its own start at /settings.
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
