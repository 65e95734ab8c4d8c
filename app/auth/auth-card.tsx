/*
 * Lays out a whole page around what it is given: a bow, a header with the way home, the title and
 * the description, then the children in a raised card and an optional footer below. It keeps no
 * state and makes no requests, so forms and their errors belong to the pages that pass them in.
 */
import { Link } from '@tanstack/react-router'
import type { ReactNode } from 'react'
import { Bow } from '~/app/ui/shapes/bow'
import { BrandIcon } from '~/app/ui/shapes/brand-icon'

interface AuthCardProps {
  title: string
  description: string
  /**
   * Rendered inside a paragraph, so it should be text or inline elements such as links. Without it
   * the paragraph is left out too.
   */
  footer?: ReactNode
  children: ReactNode
}

/** The frame of every sign-in page: a wrapped parcel, and one white card on it. */
export function AuthCard({ title, description, footer, children }: AuthCardProps) {
  return (
    <main className="tov-sitewide-auth parcel">
      <Bow width="100" height="77" />
      <div className="mx-auto max-w-[25rem]">
        <header className="pr-16">
          <Link
            to="/"
            aria-label="Tovera home"
            className="flex w-fit items-center gap-2.5 font-display text-section"
          >
            <BrandIcon width="32" height="32" />
            Tovera
          </Link>
          <h1 className="mt-17 font-display text-page">{title}</h1>
          <p className="mt-1 text-muted-foreground">{description}</p>
        </header>
        <div className="mt-5 rounded-hero bg-card p-5 shadow-surface">{children}</div>
        {footer && (
          <p className="mt-5 text-center text-small text-muted-foreground max-[22rem]:pr-16">{footer}</p>
        )}
      </div>
    </main>
  )
}
