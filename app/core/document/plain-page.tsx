import type { ReactNode } from 'react'
import { BrandIcon } from '~/app/ui/shapes/brand-icon'

/** The page's main region with nothing around it but the name, for what people see outside the signed-in frame. */
export function PlainPage({ children }: { children: ReactNode }) {
  return (
    <main id="main-content" tabIndex={-1} className="page-column">
      <p className="flex h-13 items-center gap-2 font-display text-section">
        <BrandIcon />
        Tovera
      </p>
      {children}
    </main>
  )
}
