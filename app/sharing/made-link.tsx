import { type ReactNode, useEffect, useId, useRef } from 'react'
import './made-link.css'

interface MadeLinkProps {
  title: ReactNode
  /** Shown where it may be copied by hand. */
  address?: string
  note: ReactNode
  /** Two buttons of equal weight: handing the link on is the solid one. */
  children?: ReactNode
  /** Smaller buttons for the link itself. */
  more?: ReactNode
  /** Made just now: whoever asked for it sees it, with its buttons. */
  isNew?: boolean
}

/** A link that was made: what it opens, how long it lasts, and the ways to hand it on. */
export function MadeLink({ title, address, note, children, more, isNew }: MadeLinkProps) {
  const titleId = useId()
  const section = useRef<HTMLElement>(null)
  useEffect(() => {
    if (isNew && address) section.current?.scrollIntoView({ block: 'nearest' })
  }, [isNew, address])
  return (
    <section ref={section} className="made-link" aria-labelledby={titleId}>
      <h3 id={titleId} className="made-link-title">
        {title}
      </h3>
      {address && <p className="made-link-address">{address}</p>}
      <p>{note}</p>
      {children && <div className="made-link-buttons">{children}</div>}
      {more && <div className="made-link-more">{more}</div>}
    </section>
  )
}
