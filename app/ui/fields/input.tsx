import type { ComponentProps } from 'react'
import { withClass } from '../with-class'

export function Input(props: ComponentProps<'input'>) {
  return <input {...withClass('field', props)} />
}
