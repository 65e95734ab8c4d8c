/*
 * Draws a gift tag as an SVG group, to be placed inside an svg element of the caller. The flag
 * picks one of two fixed rows of presents, which are built once when the module loads and reused
 * at every render. Each present is drawn around its own origin and moved into place by a
 * transform.
 */
import { BookOpen, Flower2, Headphones, type LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import { Bow } from '~/app/ui/shapes/bow'

/** One person's presents on a tag, 272 by 134: three ideas, or one to buy, one bought and one wrapped. */
export function MumsTag({ sorted }: { sorted?: boolean }) {
  return (
    <g className="mums-tag">
      <path
        fill="#FFFFFF"
        fillRule="evenodd"
        d="M14 0H242L272 30V120a14 14 0 0 1 -14 14H14a14 14 0 0 1 -14 -14V14a14 14 0 0 1 14 -14ZM239.5 27a5.5 5.5 0 1 0 11 0a5.5 5.5 0 1 0 -11 0Z"
      />
      <circle cx="35" cy="29" r="17" fill="#DDEEE1" />
      <text x="35" y="34" textAnchor="middle" fontWeight="600" fontSize="14" fill="#245B37">
        M
      </text>
      <text x="64" y="37" className="font-display" fontSize="23" fill="#2E1A28">
        Mum
      </text>
      {sorted ? sortedPresents : ideas}
    </g>
  )
}

interface PresentProps {
  at: string
  colour: string
  paper?: string
  dashed?: boolean
  Picture?: LucideIcon
  children?: ReactNode
}

/**
 * The square runs from -21.4 to 21.4 on both axes, so the translate in the transform names its
 * centre. With paper, fill and stroke both take the paper's colour, and the other colour is left
 * for the picture.
 */
function Present({ at, colour, paper, dashed, Picture, children }: PresentProps) {
  // A pathLength of 20 and a dash plus gap of .58 + .42 = 1 give exactly 20 dashes, so the pattern
  // closes without a seam. Without the flag, spreading the falsy value adds no attributes.
  const dashes = dashed && { pathLength: 20, strokeDasharray: '.58 .42', strokeDashoffset: -0.144 }
  return (
    <g transform={at}>
      <rect
        x="-21.4"
        y="-21.4"
        width="42.8"
        height="42.8"
        rx="8.2"
        fill={paper ?? 'none'}
        stroke={paper ?? colour}
        strokeWidth="2.3"
        {...dashes}
      />
      {Picture && <Picture x="-11" y="-11" color={colour} />}
      {children}
    </g>
  )
}

const ideas = (
  <>
    <Present dashed at="translate(46 90) scale(1.15)" colour="#5A3A87" Picture={BookOpen} />
    <Present dashed at="translate(130 90) scale(1.15)" colour="#5A3A87" Picture={Flower2} />
    <Present dashed at="translate(214 90) scale(1.15)" colour="#5A3A87" Picture={Headphones} />
  </>
)

/**
 * The ribbon reaches 22.6 from the centre to cover the stroke too: 21.4 + 2.3 / 2 = 22.55. The bar
 * below is filled from x 19 to 149, which is 130 of 214 or about 61 percent.
 */
const sortedPresents = (
  <>
    <Present at="translate(42 80)" colour="#7A4703" Picture={BookOpen} />
    <Present at="translate(126 80)" colour="#FFFFFF" paper="#245B37" Picture={Flower2} />
    <Present at="translate(210 80)" colour="#DDA4B8" paper="#86305A">
      <path fill="#DDA4B8" d="M-22.6 -7.4h45.2v8h-45.2zM-4 -22.6h8v45.2h-8z" />
      <Bow x="-21.6" y="-38.1" width="43.2" height="33.12" />
    </Present>
    <rect x="19" y="116" width="214" height="8" rx="2" fill="#F7EEEB" />
    <path fill="#995579" d="M21 116h128l-4 4 4 4H21a2 2 0 0 1-2-2v-4a2 2 0 0 1 2-2Z" />
  </>
)
