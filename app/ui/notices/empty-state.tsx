import type { ComponentProps, ReactNode } from 'react'
import { withClass } from '../with-class'

interface EmptyStateProps extends Omit<ComponentProps<'section'>, 'title'> {
  /** Drawn in outline: a tag for a person, a frame for gifts. */
  missing: 'person' | 'gifts'
  eyebrow?: ReactNode
  title: ReactNode
}

/** What isn't there yet, one sentence about it and the one button that changes that. */
export function EmptyState({ missing, eyebrow, title, children, ...props }: EmptyStateProps) {
  return (
    <section {...withClass('empty-state', props)}>
      <svg className="missing" data-shape={missing} aria-hidden="true">
        <rect />
        {missing === 'person' && (
          <svg x="100%" overflow="visible" aria-hidden="true">
            <path d="M-43.5 .75-.75 43.5" />
            <circle cx="-37" cy="37" r="6" />
          </svg>
        )}
      </svg>
      {eyebrow && <p className="text-support text-muted-foreground">{eyebrow}</p>}
      <h2 className="font-display text-empty">{title}</h2>
      {children}
    </section>
  )
}
