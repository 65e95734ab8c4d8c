import { Check } from 'lucide-react'
import type { ComponentProps } from 'react'
import { withClass } from '../with-class'

interface ChoiceProps extends ComponentProps<'button'> {
  chosen: boolean
}

/** One of several, any number of which may be chosen. */
export function Chip({ chosen, children, ...props }: ChoiceProps) {
  return (
    <button type="button" aria-pressed={chosen} {...withClass('chip', props)}>
      {chosen && <Check />}
      {children}
    </button>
  )
}
