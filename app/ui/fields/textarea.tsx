import { type ComponentProps, useState } from 'react'
import { withClass } from '../with-class'
import { longestText } from './limits'

export function Textarea(props: ComponentProps<'textarea'>) {
  // A text from before there was a limit can still be changed, but not grow.
  const [longest] = useState(() => Math.max(longestText, String(props.value ?? props.defaultValue).length))
  return <textarea maxLength={longest} {...withClass('field', props)} />
}
