import { Link } from '@tanstack/react-router'
import type { ReactNode } from 'react'
import type { Item } from '../records'
import { GiftPhoto } from './gift-photo'
import './gift-link.css'

interface GiftLinkProps {
  item: Pick<Item, 'id' | 'name'>
  /** Of the heading, for what is about the gift. */
  id?: string
}

/** The gift's name, which leads to its page. */
export function GiftLink({ item, id }: GiftLinkProps) {
  return (
    <h3 id={id} className="gift-name">
      <Link to="/gift/$itemId" params={{ itemId: item.id }}>
        {item.name}
      </Link>
    </h3>
  )
}

interface GiftPhotoLinkProps {
  item: Item
  /** Stands there while there is no photo. */
  children: ReactNode
}

export function GiftPhotoLink({ item, children }: GiftPhotoLinkProps) {
  return (
    <div className="gift-photo-link">
      <GiftPhoto image={item.image_reference ?? item.image}>{children}</GiftPhoto>
      <Link to="/gift/$itemId" params={{ itemId: item.id }} aria-label={`Open ${item.name}`} />
    </div>
  )
}
