/*
 * Draws a made-up wishlist from fixed data, as a picture of what a visitor could have; nothing in
 * it can be clicked or changed.
 */
import { BookOpen, Camera, Flower2, Headphones, Heart } from 'lucide-react'
import { Badge } from '~/app/ui/badge'
import './illustrative-wishlist-preview.css'

/**
 * The badge below says "4 wishes" as fixed text, so adding or removing a wish means changing it
 * too. Picture has a capital because JSX takes a lower-case tag for an HTML element.
 */
const wishes = [
  { name: 'A new read', price: '£18', Picture: BookOpen },
  { name: 'Headphones', price: '£45', Picture: Headphones },
  { name: 'Flowers', price: '£24', Picture: Flower2 },
  { name: 'A camera', price: '£65', Picture: Camera },
]

export function IllustrativeWishlistPreview() {
  return (
    <aside aria-label="Illustrative example of a personal wishlist" className="wish-card">
      <div className="example-card-top">
        <p>
          <Heart />
          My Wishlist
        </p>
        <Badge variant="outline">4 wishes</Badge>
      </div>
      <ul>
        {wishes.map(({ name, price, Picture }) => (
          <li key={name}>
            <div>
              <Picture />
              <b>{price}</b>
            </div>
            <p>{name}</p>
          </li>
        ))}
      </ul>
      <p className="site-note">Illustrative wishlist preview</p>
    </aside>
  )
}
