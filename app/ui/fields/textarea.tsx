import type { ComponentProps } from 'react'
import { withClass } from '../with-class'

export function Textarea(props: ComponentProps<'textarea'>) {
  return <textarea {...withClass('field', props)} />
}
