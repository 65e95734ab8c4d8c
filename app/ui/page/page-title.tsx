import type { ReactNode } from 'react'

interface PageTitleProps {
  eyebrow?: ReactNode
  title: ReactNode
  /** One sentence about what the page is for. The calm view leaves it out. */
  children?: ReactNode
}

export function PageTitle({ eyebrow, title, children }: PageTitleProps) {
  return (
    <header className="page-title">
      {eyebrow && <p className="text-eyebrow uppercase">{eyebrow}</p>}
      <h1 className="font-display text-planner">{title}</h1>
      {children && <p className="helper-line">{children}</p>}
    </header>
  )
}
