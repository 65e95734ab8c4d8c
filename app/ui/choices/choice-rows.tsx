/*
 * Frames a set of buttons as one choice and marks the chosen one, while the choice itself stays
 * with the caller.
 */
import type { ComponentProps, ReactNode } from 'react'
import { withClass } from '../with-class'

/** Either-or: a frame for rows of which one is chosen. */
export function ChoiceRows(props: ComponentProps<'fieldset'>) {
  return <fieldset {...withClass('choice-rows', props)} />
}

interface ChoiceRowProps extends ComponentProps<'button'> {
  chosen: boolean
  description?: ReactNode
}

/**
 * Nothing here unchooses the other rows: the caller sets `chosen` on one of them and changes it in
 * `onClick`.
 */
export function ChoiceRow({ chosen, description, children, ...props }: ChoiceRowProps) {
  return (
    <button type="button" aria-pressed={chosen} {...withClass('choice-row', props)}>
      <span className="choice-title">{children}</span>
      {description && <span className="choice-description">{description}</span>}
    </button>
  )
}
