import { Link } from '@tanstack/react-router'
import { Search } from 'lucide-react'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import { LinkRow } from '~/app/ui/page/link-row'

interface GiftFinderCardProps {
  scope?: PlanningMode
  /** The person to find something for. */
  recipientId?: string
  className?: string
  /** One quiet line, between the parts of a plan. */
  small?: boolean
}

/** Leads to gifts from shops, for this person and occasion where they are given. */
export function GiftFinderCard({ scope, recipientId, className, small }: GiftFinderCardProps) {
  return (
    <section aria-label="Gift Finder" className={className}>
      <Link
        to="/search"
        search={{ discover: 'gifts', scope, recipient: recipientId }}
        data-gift-finder-card
        data-size={small ? 'sm' : undefined}
        className="tov-editorial-gift-finder link-row"
      >
        <LinkRow
          icon={<Search className="tov-editorial-gift-finder__icon" />}
          title={<span data-gift-finder-title>Gift Finder</span>}
        >
          Browse gift ideas from shops, including affiliate links.
        </LinkRow>
      </Link>
    </section>
  )
}
