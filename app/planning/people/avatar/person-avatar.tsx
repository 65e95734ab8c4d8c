/*
 * Draws a person's picture on their colour, or the initials where there is none or it fails to
 * load. Screen readers skip it.
 */
import { type ComponentProps, useState } from 'react'
import type { Room } from '../../records'
import { getNameInitials } from '../person'
import { resolveCardColour } from './card-colours'

interface PersonAvatarProps extends ComponentProps<'span'> {
  room: Pick<Room, 'id' | 'name' | 'card_colour' | 'inspiration_image'>
  size?: 'small' | 'large'
}

/** A person's picture, or their initials. The name stands beside it. */
export function PersonAvatar({ room, size, ...props }: PersonAvatarProps) {
  // Holds the address that failed, not just a flag, so that another picture is tried at once while
  // the broken one stays replaced.
  const [failed, setFailed] = useState<string | null>(null)
  const image = room.inspiration_image
  return (
    <span
      aria-hidden="true"
      data-person-avatar={size ?? true}
      data-person-colour={resolveCardColour(room.card_colour, room.id)}
      {...props}
    >
      {image && image !== failed ? (
        <img src={image} alt="" referrerPolicy="no-referrer" onError={() => setFailed(image)} />
      ) : (
        getNameInitials(room.name)
      )}
    </span>
  )
}
