import type { ComponentProps } from 'react'
import { Checkbox } from './checkbox'

/** For what takes effect at once; a checkbox waits for its form. */
export function Switch(props: ComponentProps<typeof Checkbox>) {
  return <Checkbox role="switch" {...props} />
}
