import { Link } from '@tanstack/react-router'
import type { ComponentProps, ReactNode } from 'react'
import { BrandIcon } from '~/app/ui/shapes/brand-icon'
import './site.css'

export function StructuredData({ data }: { data: object }) {
  const json = { __html: JSON.stringify(data) }
  // biome-ignore lint/security/noDangerouslySetInnerHtml: our own constants
  return <script type="application/ld+json" dangerouslySetInnerHTML={json} />
}

interface SiteHeaderProps {
  /** What the link home is called, beside the name that it shows. */
  label?: string
  tagline?: string
  children: ReactNode
}

/** The name, which leads home, and the way to begin. */
export function SiteHeader({ label, tagline, children }: SiteHeaderProps) {
  return (
    <header className="site-wide site-header">
      <div className="site-brand">
        <BrandIcon />
        <div>
          <Link to="/" aria-label={label} className="font-display">
            Tovera
          </Link>
          {tagline && <p>{tagline}</p>}
        </div>
      </div>
      {children}
    </header>
  )
}

interface SiteIntroProps {
  titleId: string
  icon?: ReactNode
  label?: string
  title: string
  lead?: string
}

export function SiteIntro({ titleId, icon, label, title, lead }: SiteIntroProps) {
  return (
    <div className="site-intro">
      {icon}
      {label && <p className="site-eyebrow">{label}</p>}
      <h2 id={titleId} className="font-display">
        {title}
      </h2>
      {lead && <p className="site-lead">{lead}</p>}
    </div>
  )
}

interface SiteSectionProps extends SiteIntroProps, Omit<ComponentProps<'section'>, 'title'> {
  /** On wide screens the title stands beside the content. */
  split?: boolean
}

export function SiteSection(props: SiteSectionProps) {
  const { titleId, icon, label, title, lead, split, children, ...section } = props
  return (
    <section aria-labelledby={titleId} className="site-page site-section" data-split={split} {...section}>
      <SiteIntro {...{ titleId, icon, label, title, lead }} />
      {children}
    </section>
  )
}

/** Short answers, printed on the label of a parcel. */
export function ParcelLabel({ items }: { items: { label: string; detail: string }[] }) {
  return (
    <dl className="site-label">
      {items.map(({ label, detail }) => (
        <div key={label}>
          <dt className="font-display">{label}</dt>
          <dd>{detail}</dd>
        </div>
      ))}
    </dl>
  )
}
