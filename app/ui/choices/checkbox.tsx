import type { ComponentProps } from 'react'
import { withClass } from '../with-class'

/** Give it its label as children, or an `aria-label` where the text stands elsewhere. */
export function Checkbox({ children, ...props }: ComponentProps<'input'>) {
  return (
    <label className="checkbox">
      <input type="checkbox" {...withClass('checkbox-mark', props)} />
      {children}
    </label>
  )
}
