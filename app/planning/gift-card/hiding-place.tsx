import { MapPin } from 'lucide-react'
import { hasHidingPlace } from '../hiding-places/held-gift'
import type { Item } from '../records'
import './gift-fact.css'

interface HidingPlaceProps {
  item: Item
  /** Of a plan that is over, so it was given. */
  isPast?: boolean
}

export function HidingPlace({ item, isPast }: HidingPlaceProps) {
  if (isPast || !hasHidingPlace(item)) return null
  return (
    <p className="gift-fact">
      <MapPin />
      <span>{item.storage_location}</span>
    </p>
  )
}
