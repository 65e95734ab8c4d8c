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
  /** The link itself if it was made just now: whoever asked for it is led there and sees its buttons. */
  made?: string | false | null
}

/** A link that was made: what it opens, how long it lasts, and the ways to hand it on. */
export function MadeLink({ title, address, note, children, more, made }: MadeLinkProps) {
  const titleId = useId()
  const heading = useRef<HTMLHeadingElement>(null)
  useEffect(() => {
    if (!made) return
    heading.current?.focus({ preventScroll: true })
    heading.current?.parentElement?.scrollIntoView({ block: 'nearest' })
  }, [made])
  return (
    <section className="made-link" aria-labelledby={titleId}>
      <h3 ref={heading} id={titleId} tabIndex={-1} className="made-link-title">
        {title}
      </h3>
      {address && <p className="made-link-address">{address}</p>}
      <p>{note}</p>
      {children && <div className="made-link-buttons">{children}</div>}
      {more && <div className="made-link-more">{more}</div>}
    </section>
  )
}
