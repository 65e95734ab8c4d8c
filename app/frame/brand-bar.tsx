import { Link } from '@tanstack/react-router'
import type { ComponentProps } from 'react'
import { BrandIcon } from '~/app/ui/shapes/brand-icon'

/** The name above every signed-in page, which leads home, and what stands beside it. */
export function BrandBar({ children, ...props }: ComponentProps<'section'>) {
  return (
    <section aria-label="Tovera" className="tov-preview-brand" {...props}>
      <Link to="/all-plans" aria-label="Tovera, go to Home" className="brand-link">
        <BrandIcon className="tov-preview-brand__icon" />
        <span className="tov-preview-brand__name">Tovera</span>
      </Link>
      {children}
    </section>
  )
}
