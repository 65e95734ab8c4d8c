import { Link } from '@tanstack/react-router'
import type { ReactNode } from 'react'
import { Bow } from '~/app/ui/shapes/bow'
import { BrandIcon } from '~/app/ui/shapes/brand-icon'

interface SharedPageFrameProps {
  /** For a whole list: the card is as wide as a page. */
  wide?: boolean
  children: ReactNode
}

/** What somebody else shares lies on wrapping paper, and the bow ties one white card to it. */
export function SharedPageFrame({ wide, children }: SharedPageFrameProps) {
  return (
    <main className="parcel" data-tov-shared-page={wide ? 'wide' : ''}>
      <Bow width="100" height="77" />
      <div className="shared-card">
        <SharedBrand />
        {children}
      </div>
    </main>
  )
}

export const SharedBrand = () => (
  <Link to="/" className="shared-brand">
    <BrandIcon />
    Tovera
  </Link>
)
