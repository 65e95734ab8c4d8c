import { Link, linkOptions } from '@tanstack/react-router'
import { ChevronRight } from 'lucide-react'
import { memo } from 'react'
import { Badge } from '~/app/ui/badge'
import type { SearchDestination, SearchEntry } from './index/search-entry'

/** One result: all of the row leads to it. */
export const SearchResultLink = memo(function SearchResultLink({ entry }: { entry: SearchEntry }) {
  return (
    <Link {...linkTo(entry.destination)} className="search-result">
      <span>
        <b>{entry.title}</b>
        <small>{entry.context}</small>
      </span>
      <Badge variant="outline">{entry.label}</Badge>
      <ChevronRight />
    </Link>
  )
})

function linkTo(destination: SearchDestination) {
  switch (destination.kind) {
    case 'person':
      return linkOptions({ to: '/person/$roomId', params: { roomId: destination.roomId } })
    case 'gift':
      return linkOptions({ to: '/gift/$itemId', params: { itemId: destination.itemId } })
    case 'occasion':
      return linkOptions({ to: '/occasion/$occasionId', params: { occasionId: destination.occasionId } })
    case 'year-review':
      return linkOptions({ to: '/year-in-review', search: { year: destination.year } })
    case 'shared-wishlist':
      return linkOptions({
        to: '/shared-wishlist/$ownerUserId',
        params: { ownerUserId: destination.ownerUserId },
      })
    case 'shared-occasion':
      return linkOptions({
        to: '/shared-occasion/$occasionId',
        params: { occasionId: destination.occasionId },
      })
    default:
      return linkOptions({ to: `/${destination.kind}` })
  }
}
