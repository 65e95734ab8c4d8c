/*
 * Holds the drawings for the steps as finished elements, made once on import and used as values,
 * not as components. Each passes through `drawing`, which gives them one canvas and one size. The
 * three parcels of the planners stand on the same ground line: 62 + 90, 104 + 48 and 78 + 74 all
 * come to 152.
 */
import type { ReactNode } from 'react'
import { Bow } from '~/app/ui/shapes/bow'
import { MumsTag } from '../mums-tag'

/** The planners to begin with, each as a parcel. */
export const plannersDrawing = drawing(
  <>
    <g fill="none" stroke="#8FA4BC" strokeWidth="1.2">
      <path d="M137 74c1 14 20 16 22 34M160 62c-1 18 0 28 0 46M183 76c-1 14-20 14-22 32" />
    </g>
    <g transform="translate(121 20) scale(.68)">
      <path fill="#BFDCC8" d="m24 77-3.4 5.4h6.8ZM5.5 56a18.5 22.5 0 0 1 37 0 18.5 22.5 0 0 1-37 0" />
      <path fill="#F3BCC6" d="m91 79-3.4 5.4h6.8ZM72.5 58a18.5 22.5 0 0 1 37 0 18.5 22.5 0 0 1-37 0" />
      <path fill="#FCE0AE" d="m57 58-3.6 5.4h7.2ZM37 34a20 25 0 0 1 40 0 20 25 0 0 1-40 0" />
    </g>
    <rect x="24" y="62" width="88" height="90" rx="10" fill="#5B2342" />
    <path fill="#C987A2" d="M24 92h88v12h-88zM62 62h12v90h-12z" />
    <path fill="none" stroke="#5B2342" strokeOpacity=".3" d="M24 94h88M24 102h88" />
    <Bow x="37.4" y="41.6" width="61.2" height="46.9" />
    <rect x="126" y="104" width="68" height="48" rx="10" fill="#2F4967" />
    <path fill="#C9D8E8" d="M126 118h68v9h-68zM155.5 104h9v48h-9z" />
    <path fill="none" stroke="#2F4967" strokeOpacity=".3" d="M126 120h68M126 125h68" />
    <rect x="208" y="78" width="88" height="74" rx="10" fill="#F0D3DF" />
    <path
      fill="#995579"
      d="M208 102h88v10h-88zM247 78h10v74h-10zM252 79c-7-6-17-13-17-22 0-6 4-10 9-10 3 0 6 2 8 5 2-3 5-5 8-5 5 0 9 4 9 10 0 9-10 16-17 22Z"
    />
    <path fill="none" stroke="#FFFFFF" strokeOpacity=".3" d="M208 104h88M208 110h88" />
  </>,
)

/**
 * Made on import, before the two helpers below are reached. That works because function
 * declarations are hoisted; as `const` arrows they would throw here.
 */
export const ideasDrawing = drawing(<TagOnString />)

/**
 * Same string and same place as `ideasDrawing`; the tag alone changes.
 */
export const sortedDrawing = drawing(<TagOnString sorted />)

function TagOnString({ sorted }: { sorted?: boolean }) {
  // The shift carries the string to the upper edge of the canvas: its end at 253, -22 lands on
  // 277, 0.
  return (
    <g transform="translate(24 22)">
      <MumsTag sorted={sorted} />
      <path
        fill="none"
        stroke="#B97390"
        strokeWidth="2"
        strokeLinecap="round"
        d="M245 27C247 5 253 9 253 -22"
      />
    </g>
  )
}

/**
 * The viewBox equals width and height, so one unit is one pixel unless styles resize it. Screen
 * readers skip the drawing.
 */
function drawing(children: ReactNode) {
  return (
    <svg viewBox="0 0 320 176" width="320" height="176" aria-hidden="true">
      {children}
    </svg>
  )
}
