import { type ComponentProps, type ReactNode, useId } from 'react'

interface SectionProps extends Omit<ComponentProps<'section'>, 'title'> {
  title: ReactNode
  /** A word above the title. */
  eyebrow?: ReactNode
  /** A few words beside the title, such as how many there are. */
  note?: ReactNode
  controls?: ReactNode
  /** Search and sorting, beside the title where there is room. */
  tools?: ReactNode
}

export function Section({ title, eyebrow, note, controls, tools, children, ...props }: SectionProps) {
  const titleId = useId()
  return (
    <section aria-labelledby={titleId} {...props}>
      {eyebrow && <p className="text-support text-muted-foreground">{eyebrow}</p>}
      <header className="section-header">
        <div className="section-heading">
          <h2 id={titleId} className="font-display text-section">
            {title}
          </h2>
          {note && <p>{note}</p>}
        </div>
        {controls && <div className="section-controls">{controls}</div>}
        {tools && <div className="section-tools">{tools}</div>}
      </header>
      {children}
    </section>
  )
}
