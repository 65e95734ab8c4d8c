/*
 * Moves the tag down by 84, so that its string, starting at -84, begins at the picture's top edge.
 */
import { MumsTag } from './mums-tag'

/** Hangs from the bow of a hero. */
export function TiedTag() {
  return (
    <svg viewBox="0 0 272 218" width="272" height="218" aria-hidden="true" className="tied-tag">
      <g transform="translate(0 84)">
        <MumsTag sorted />
        <path fill="none" stroke="#B97390" strokeWidth="2" strokeLinecap="round" d="M245 -84v111" />
      </g>
    </svg>
  )
}
