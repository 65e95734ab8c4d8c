import { Link } from '@tanstack/react-router'
import { ArrowRight } from 'lucide-react'
import { usePageExists } from '~/app/core/routes/page-exists'

export type SiteLink = [name: string, to: Parameters<ReturnType<typeof usePageExists>>[0]]

/** Leads to those of the pages that are there. */
export function SiteLinks({ links, look }: { links: SiteLink[]; look: 'rows' | 'chips' }) {
  return (
    <ul className={`site-${look}`}>
      {useLinksThatLead(links).map(([name, to]) => (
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

/** The same as a part of a footer, which is missing while none of its pages is there. */
export function SiteNavigation({ label, links }: { label: string; links: SiteLink[] }) {
  const shown = useLinksThatLead(links)
  if (shown.length === 0) return null
  return (
    <nav aria-label={label}>
      {shown.map(([name, to]) => (
        <Link key={to} to={to}>
          {name}
        </Link>
      ))}
    </nav>
  )
}

function useLinksThatLead(links: SiteLink[]) {
  const pageExists = usePageExists()
  return links.filter(([, to]) => pageExists(to))
}
