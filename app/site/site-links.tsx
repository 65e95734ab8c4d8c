/*
 * Draws name and route pairs as links, either as a styled list or as a labelled landmark for
 * navigation.
 */
import { Link, type RegisteredRouter } from '@tanstack/react-router'
import { ArrowRight } from 'lucide-react'

/**
 * The path must be one that the router has registered, so renaming a route shows up here as a type
 * error.
 */
export type SiteLink = [name: string, to: keyof RegisteredRouter['routesByPath']]

export function SiteLinks({ links, look }: { links: SiteLink[]; look: 'rows' | 'chips' }) {
  return (
    <ul className={`site-${look}`}>
      {links.map(([name, to]) => (
        <li key={to}>
          <Link to={to}>
            {name}
            {look === 'rows' && <ArrowRight />}
          </Link>
        </li>
      ))}
    </ul>
  )
}

/** The same as a part of a footer. */
export function SiteNavigation({ label, links }: { label: string; links: SiteLink[] }) {
  return (
    <nav aria-label={label}>
      {links.map(([name, to]) => (
        <Link key={to} to={to}>
          {name}
        </Link>
      ))}
    </nav>
  )
}
