import { Link, type LinkProps } from '@tanstack/react-router'
import { Fragment } from 'react'

/** Links that stand beside each other, with dots between them that are not read out. */
export function RelatedLinks({ links }: { links: [name: string, to: LinkProps['to']][] }) {
  return (
    <p className="reading-links">
      {links.map(([name, to], place) => (
        <Fragment key={name}>
          {place > 0 && <span aria-hidden> · </span>}
          <Link to={to} className="text-link">
            {name}
          </Link>
        </Fragment>
      ))}
    </p>
  )
}
