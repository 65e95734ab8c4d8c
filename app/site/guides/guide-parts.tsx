/*
 * Small pieces of the guide page that turn plain passages into marked-up lists and add the way
 * back and the legal links. They keep no state: what they show follows from their props alone.
 */
import { Link } from '@tanstack/react-router'
import { ArrowLeft, ShieldCheck } from 'lucide-react'
import type { ReactNode } from 'react'
import type { Passage } from './guide-content'

export function Breadcrumb() {
  return (
    <nav aria-label="Breadcrumb" className="paper-hero-bar">
      <Link to="/">
        <ArrowLeft />
        Home
      </Link>
    </nav>
  )
}

/**
 * Numbers come from the place in the list, padded to two digits: index 0 gives "01" and index 9
 * gives "10". The title is the key, so it must be unique among the steps.
 */
export function GuideSteps({ steps }: { steps: Passage[] }) {
  return (
    <ol className="guide-steps">
      {steps.map(({ title, body }, index) => (
        <li key={title}>
          <span className="font-display">{String(index + 1).padStart(2, '0')}</span>
          <div>
            <h3 className="font-display">{title}</h3>
            <p>{body}</p>
          </div>
        </li>
      ))}
    </ol>
  )
}

export function GuideHighlights({
  highlights,
  icon,
}: {
  highlights: Passage[]
  /**
   * Called once for each highlight with its place, counted from 0, so a caller can vary the
   * picture or ignore the number.
   */
  icon(at: number): ReactNode
}) {
  return (
    <ul className="guide-highlights">
      {highlights.map(({ title, body }, index) => (
        <li key={title}>
          {icon(index)}
          <div>
            <h3>{title}</h3>
            <p>{body}</p>
          </div>
        </li>
      ))}
    </ul>
  )
}

/** Leads to what people agree to. */
export function PrivacyNote({ promise, read }: { promise: string; read: string }) {
  // The spaces are written inside strings because JSX drops white space next to a line break.
  // Without them the sentence would run into the links.
  return (
    <aside aria-label="Privacy" className="site-page site-promise">
      <ShieldCheck />
      <p>
        {`${promise} ${read} `}
        <Link to="/privacy" className="text-link">
          Privacy Policy
        </Link>
        {' and '}
        <Link to="/terms" className="text-link">
          Terms of Use
        </Link>
        .
      </p>
    </aside>
  )
}
