/*
 * Draws a decorative bow as an inline SVG, painted from back to front: the tails, the loops, their
 * darker insides and last the knot, which covers where they meet.
 */
import type { ComponentProps } from 'react'
import { withClass } from '../with-class'

/** Sits with its knot where the ribbons of a parcel cross. */
export function Bow(props: ComponentProps<'svg'>) {
  // The knot's centre is at x 24.5 + 5.5 = 30 and y 15.5 + 5.5 = 21, slightly above the middle of
  // the box.
  return (
    <svg viewBox="0 0 60 46" width="60" height="46" aria-hidden="true" {...withClass('bow', props)}>
      <path
        fill="#B97390"
        d="M27 22C20 29 15 34 11 44l6-2.5 4.5 4C24 37 28 30 30.5 24ZM33 22c7 7 12 12 16 22l-6-2.5-4.5 4C36 37 32 30 29.5 24Z"
      />
      <path fill="#DDA4B8" d="M29 21C24 8 8 1 4 7c-4 6 4 20 25 14ZM31 21C36 8 52 1 56 7c4 6-4 20-25 14Z" />
      <path
        fill="#8E4668"
        d="M27 20C22 13 12 9 9.5 11.5 7.5 15 15 20.5 27 20ZM33 20c5-7 15-11 17.5-8.5C52.5 15 45 20.5 33 20Z"
      />
      <rect x="24.5" y="15.5" width="11" height="11" rx="3.5" fill="#EDC3D0" />
    </svg>
  )
}
