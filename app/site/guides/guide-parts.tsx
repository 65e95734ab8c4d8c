import { Link } from '@tanstack/react-router'
import { ArrowLeft, ArrowRight, ShieldCheck } from 'lucide-react'
import type { ComponentProps, ReactNode } from 'react'
import { usePageExists } from '~/app/core/routes/page-exists'
import { BrandIcon } from '~/app/ui/shapes/brand-icon'
import type { GuideContent, GuideStructuredData, Passage } from './guide-content'
import '../site.css'

export function StructuredData({ data }: { data: GuideStructuredData }) {
  const json = { __html: JSON.stringify(data) }
  // biome-ignore lint/security/noDangerouslySetInnerHtml: our own constants
  return <script type="application/ld+json" dangerouslySetInnerHTML={json} />
}

/** The name, which leads home, and the way to begin. */
export function SiteHeader({ label, children }: { label?: string; children: ReactNode }) {
  return (
    <header className="site-wide site-header">
      <Link to="/" aria-label={label} className="site-brand font-display">
        <BrandIcon />
        Tovera
      </Link>
      {children}
    </header>
  )
}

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

interface GuideSectionProps extends Omit<ComponentProps<'section'>, 'title'> {
  titleId: string
  label?: string
  title: string
  lead?: string
  /** On wide screens the title stands beside the content. */
  split?: boolean
}

export function GuideSection({ titleId, label, title, lead, split, children, ...props }: GuideSectionProps) {
  return (
    <section aria-labelledby={titleId} className="site-page site-section" data-split={split} {...props}>
      <div className="site-intro">
        {label && <p className="site-eyebrow">{label}</p>}
        <h2 id={titleId} className="font-display">
          {title}
        </h2>
        {lead && <p className="site-lead">{lead}</p>}
      </div>
      {children}
    </section>
  )
}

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

export function ExampleItems({ items }: Pick<NonNullable<GuideContent['example']>, 'items'>) {
  return (
    <dl className="guide-example">
      {items.map(({ label, detail }) => (
        <div key={label}>
          <dt className="font-display">{label}</dt>
          <dd>{detail}</dd>
        </div>
      ))}
    </dl>
  )
}

export type GuideLink = [name: string, to: Parameters<ReturnType<typeof usePageExists>>[0]]

export function GuideLinks({ links, arrows }: { links: GuideLink[]; arrows?: boolean }) {
  const pageExists = usePageExists()
  return (
    <ul className={arrows ? 'guide-rows' : 'guide-chips'}>
      {links
        .filter(([, to]) => pageExists(to))
        .map(([name, to]) => (
          <li key={to}>
            <Link to={to}>
              {name}
              {arrows && <ArrowRight />}
            </Link>
          </li>
        ))}
    </ul>
  )
}

/** Leads to what people agree to, once both pages are there. */
export function PrivacyNote({ promise, read }: { promise: string; read: string }) {
  const pageExists = usePageExists()
  return (
    <aside aria-label="Privacy" className="site-page site-promise">
      <ShieldCheck />
      <p>
        {promise}
        {pageExists('/privacy') && pageExists('/terms') && (
          <>
            {` ${read} `}
            <Link to="/privacy" className="text-link">
              Privacy Policy
            </Link>
            {' and '}
            <Link to="/terms" className="text-link">
              Terms of Use
            </Link>
            .
          </>
        )}
      </p>
    </aside>
  )
}
