import { Check } from 'lucide-react'
import type { ComponentProps } from 'react'
import { withClass } from '../with-class'

interface ChoiceProps extends ComponentProps<'button'> {
  chosen: boolean
}

/** One of several, any number of which may be chosen. As a `checkbox` it is read out as one. */
export function Chip({ chosen, children, ...props }: ChoiceProps) {
  const state = props.role === 'checkbox' ? { 'aria-checked': chosen } : { 'aria-pressed': chosen }
  return (
    <button type="button" {...state} {...withClass('chip', props)}>
      {chosen && <Check />}
      {children}
    </button>
  )
}
