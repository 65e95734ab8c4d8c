import { MapPin } from 'lucide-react'
import { hasHidingPlace } from '../hiding-places/held-gift'
import type { Item } from '../records'
import './gift-fact.css'

export function HidingPlace({ item }: { item: Item }) {
  if (!hasHidingPlace(item)) return null
  return (
    <p className="gift-fact">
      <MapPin />
      <span>{item.storage_location}</span>
    </p>
  )
}
