import type { ComponentProps } from 'react'

interface GiftGlyphProps extends ComponentProps<'svg'> {
  stage: 'idea' | 'to-buy' | 'bought' | 'wrapped'
}

/** How far a gift has come. It always stands beside the word. */
export function GiftGlyph({ stage, ...props }: GiftGlyphProps) {
  return (
    <svg viewBox="0 0 14 14" width="12" height="12" data-stage={stage} aria-hidden="true" {...props}>
      {drawings[stage]}
    </svg>
  )
}

const frame = {
  x: 1.25,
  y: 1.25,
  width: 11.5,
  height: 11.5,
  rx: 2.5,
  fill: 'none',
  stroke: 'currentColor',
  strokeWidth: 1.5,
}

/**
 * The paper on both sides of the ribbon, and what covers the ribbon until the gift is wrapped.
 * It reaches a pixel over the paper, or small glyphs show a seam.
 */
const parcel = (
  <g fill="currentColor">
    <path d="M3.5 .5H8V4H.5V3.5a3 3 0 0 1 3-3ZM9.75 .5h.75a3 3 0 0 1 3 3V4H9.75ZM.5 5.75H8v7.75H3.5a3 3 0 0 1-3-3ZM9.75 5.75h3.75v4.75a3 3 0 0 1-3 3h-.75Z" />
    <rect className="ribbon-across" x=".5" y="2.75" width="13" height="4.25" />
    <rect className="ribbon-down" x="6.75" y=".5" width="4.25" height="13" />
  </g>
)

const drawings = {
  idea: <rect {...frame} pathLength="12" strokeDasharray=".58 .42" strokeDashoffset="-.144" />,
  'to-buy': <rect {...frame} />,
  bought: parcel,
  wrapped: parcel,
}
