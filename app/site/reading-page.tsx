import type { ReactNode } from 'react'
import { BackLink } from '~/app/ui/page/page-bar'
import { BrandIcon } from '~/app/ui/shapes/brand-icon'
import './reading-page.css'

interface ReadingPageProps {
  icon?: ReactNode
  /** Who speaks here. */
  eyebrow: string
  title: string
  /** The day of the last change. */
  updated?: string
  lead: ReactNode
  /** `column` is one for reading; `rows` have their titles beside them on wide screens. */
  look: 'column' | 'rows'
  className?: string
  children: ReactNode
}

/** A public page whose words are all there is to it. */
export function ReadingPage(props: ReadingPageProps) {
  const { icon, eyebrow, title, updated, lead, look, className, children } = props
  return (
    <main id="main-content" tabIndex={-1} data-look={look} className={`reading-page ${className ?? ''}`}>
      <div className="reading-bar">
        <BackLink to="/" fromAnywhere>
          Back
        </BackLink>
        <BrandIcon />
      </div>
      <header>
        <p className="reading-eyebrow">
          {icon}
          {eyebrow}
        </p>
        <h1 className="font-display">{title}</h1>
        {updated && <p className="reading-updated">Last updated: {updated}</p>}
        <div className="reading-lead">{lead}</div>
      </header>
      {children}
    </main>
  )
}

interface ReadingRowProps {
  icon?: ReactNode
  title: string
  children: ReactNode
  className?: string
}

export function ReadingRow({ icon, title, children, className = '' }: ReadingRowProps) {
  return (
    <section className={`reading-row ${className}`}>
      <h2 className="font-display">
        {icon}
        {title}
      </h2>
      <div>{children}</div>
    </section>
  )
}
