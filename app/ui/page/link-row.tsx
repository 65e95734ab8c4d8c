import { ChevronRight } from 'lucide-react'
import type { ReactNode } from 'react'

interface LinkRowProps {
  icon: ReactNode
  /** A word above the title, such as what the row belongs to. */
  eyebrow?: ReactNode
  title: ReactNode
  children: ReactNode
}

/** What stands in a row that leads somewhere. All of it is one link or button with the class `link-row`. */
export function LinkRow({ icon, eyebrow, title, children }: LinkRowProps) {
  return (
    <>
      {icon}
      <span className="link-row-text">
        {eyebrow && <small>{eyebrow}</small>}
        <strong>{title}</strong>
        <span>{children}</span>
      </span>
      <ChevronRight />
    </>
  )
}
