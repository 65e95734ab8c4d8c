import type { ComponentProps } from 'react'

/** A parcel whose ribbon reads as a "t". */
export function BrandIcon(props: ComponentProps<'svg'>) {
  return (
    <svg viewBox="0 0 28 28" width="28" height="28" aria-hidden="true" {...props}>
      <rect width="28" height="28" rx="7" fill="#995579" />
      <path d="M11 0h4.5v28H11zM0 8h28v4.5H0z" fill="#FFE9EC" />
    </svg>
  )
}
