import { ChevronDown } from 'lucide-react'
import type { ComponentProps } from 'react'
import { KeptFocus } from '../kept-focus'
import { withClass } from '../with-class'

interface SelectProps extends ComponentProps<'select'> {
  /** Only the choice and its arrow, for a line of text such as "View Medium". */
  plain?: boolean
}

export function Select({ plain, ...props }: SelectProps) {
  return (
    <span className="select">
      <select {...withClass(plain ? 'select-plain' : 'field', props)} />
      <ChevronDown />
      {props.disabled && <KeptFocus />}
    </span>
  )
}
