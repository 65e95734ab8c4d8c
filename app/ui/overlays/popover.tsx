import * as Primitive from 'radix-ui/popover'
import type { ComponentProps } from 'react'
import { withClass } from '../with-class'

export const Popover = Primitive.Root

export const PopoverTrigger = Primitive.Trigger

/** Stays where it is written: so it works in a sheet too, and is read after its button. */
export function PopoverContent(props: ComponentProps<typeof Primitive.Content>) {
  return (
    <Primitive.Content align="end" sideOffset={4} collisionPadding={16} {...withClass('popover', props)} />
  )
}
