import type { ComponentProps } from 'react'
import { withClass } from '../with-class'

interface CheckboxProps extends ComponentProps<'input'> {
  /** Makes all of the row or card around it tick it. */
  covers?: boolean
}

/** Give it its label as children, or an `aria-label` where the text stands elsewhere. */
export function Checkbox({ covers, children, ...props }: CheckboxProps) {
  return (
    <label className="checkbox" data-covers={covers}>
      <input type="checkbox" {...withClass('checkbox-mark', props)} />
      {children}
    </label>
  )
}
