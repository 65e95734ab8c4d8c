/*
 * Draws a phone with a product page on its screen and a share sheet pulled up over it, in which
 * Tovera is the middle of three targets. It is a fixed SVG without props or state. Shapes are
 * painted in the order they are written, so the sheet has to follow the page it covers, and the
 * icons have to follow their tiles.
 */
import { BrandIcon } from '~/app/ui/shapes/brand-icon'

/** A phone that shares a mug it found in a shop. */
export function ShareToTovera() {
  // The picture is hidden from screen readers, as the text beside it on the page tells the same.
  // The outline starts at x 1.25 because its stroke is 2.5 wide: half of that reaches to 0, and on
  // the right 198.75 plus 1.25 comes to 200, so nothing is clipped. It is left open at the bottom
  // edge, 246. The middle target is centred on x 100: its tile is 74 plus 26, its icon 79 plus 21,
  // and the label is anchored there. Move one and the others must follow.
  return (
    <svg viewBox="0 0 200 246" width="200" height="246" aria-hidden="true" className="share-to-tovera">
      <path
        d="M1.25 246V27a26 26 0 0 1 26-25.75h145.5a26 26 0 0 1 26 25.75v219"
        fill="#FFFFFF"
        stroke="#2E1A28"
        strokeWidth="2.5"
      />
      <rect x="16" y="18" width="168" height="84" rx="12" fill="#F8F1ED" />
      <path
        fill="none"
        stroke="#4B6889"
        strokeWidth="6"
        d="M116 48h7a10 10 0 0 1 10 10v3a10 10 0 0 1-10 10h-7"
      />
      <path fill="#4B6889" d="M76 38h42v36a10 10 0 0 1-10 10H86a10 10 0 0 1-10-10Z" />
      <path fill="#C9D8E8" d="M76 48h42v4H76zM76 58h42v4H76z" />
      <path stroke="#EADCD8" strokeWidth="7" strokeLinecap="round" d="M20 117h92M20 131h48" />
      <path
        fill="#FFFBF9"
        stroke="#957C8A"
        strokeWidth="1.5"
        d="M2.5 246v-78a20 20 0 0 1 20-20h155a20 20 0 0 1 20 20v78"
      />
      <path stroke="#957C8A" strokeWidth="3" strokeLinecap="round" d="M90 157h20" />
      <rect x="18" y="176" width="40" height="40" rx="10" fill="#F3E7E3" />
      <rect x="142" y="176" width="40" height="40" rx="10" fill="#F3E7E3" />
      <g
        transform="translate(28 186) scale(0.83)"
        fill="none"
        stroke="#695462"
        strokeWidth="1.75"
        strokeLinecap="round"
        strokeLinejoin="round"
      >
        <path d="m22 7-8.99 5.73a2 2 0 0 1-2.01 0L2 7"></path>
        <rect x="2" y="4" width="20" height="16" rx="2"></rect>
      </g>
      <g
        transform="translate(152 186) scale(0.83)"
        fill="none"
        stroke="#695462"
        strokeWidth="1.75"
        strokeLinecap="round"
        strokeLinejoin="round"
      >
        <path d="M2.99 16.34a2 2 0 0 1 .094 1.17l-1.06 3.29a1 1 0 0 0 1.24 1.17l3.41-.998a2 2 0 0 1 1.1.092 10 10 0 1 0-4.78-4.72"></path>
      </g>
      <rect x="74" y="170" width="52" height="52" rx="15" fill="none" stroke="#995579" strokeWidth="2" />
      <BrandIcon x="79" y="175" width="42" height="42" />
      <text
        x="100"
        y="238"
        textAnchor="middle"
        fontFamily="Figtree Variable, sans-serif"
        fontWeight="600"
        fontSize="12"
        fill="#2E1A28"
      >
        Tovera
      </text>
    </svg>
  )
}
