import type { ComponentProps } from 'react'
import { withClass } from '../with-class'
import { longestText } from './limits'

export function Textarea(props: ComponentProps<'textarea'>) {
  return <textarea maxLength={longestText} {...withClass('field', props)} />
}
