import { CircleAlert } from 'lucide-react'
import type { ComponentProps } from 'react'
import { withClass } from '../with-class'

/** What is wrong with an entry or a form, read out as it appears. */
export function FieldError({ children, ...props }: ComponentProps<'p'>) {
  return (
    <p role="alert" {...withClass('field-error', props)}>
      <CircleAlert />
      {children}
    </p>
  )
}
