import { ChevronRight } from 'lucide-react'
import { memo } from 'react'
import { planPagePath } from '~/app/sharing/plans/plan-address'
import { Badge } from '~/app/ui/badge'
import type { SearchDestination, SearchEntry } from './index/search-entry'

/**
 * One result: all of the row leads to it. Up to sixty new ones come with each key press, which is too much for the
 * router's own links; the list opens what is pressed.
 */
export const SearchResultLink = memo(function SearchResultLink({ entry }: { entry: SearchEntry }) {
  return (
    <a href={addressOf(entry.destination)} className="search-result">
      <span>
        <b>{entry.title}</b>
        <small>{entry.context}</small>
      </span>
      <Badge variant="outline">{entry.label}</Badge>
      {onwards}
    </a>
  )
})

/** The same one in every row, so that it isn't drawn again with each letter that is typed. */
const onwards = <ChevronRight />

function addressOf(destination: SearchDestination) {
  switch (destination.kind) {
    case 'person':
      return `/person/${destination.roomId}`
    case 'gift':
      return `/gift/${destination.itemId}`
    case 'occasion':
      return `/occasion/${destination.occasionId}`
    case 'year-review':
      return `/year-in-review?year=${destination.year}`
    case 'shared-wishlist':
      return `/shared-wishlist/${destination.ownerUserId}`
    case 'shared-occasion':
      return `/shared-occasion/${destination.occasionId}`
    case 'shared-plan':
      return planPagePath(destination.plan)
    default:
      return `/${destination.kind}`
  }
}
