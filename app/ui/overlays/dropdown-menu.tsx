import * as Primitive from 'radix-ui/dropdown-menu'
import type { ComponentProps } from 'react'
import { withClass } from '../with-class'

/** Stays where it is written: so it works in a sheet too, and is read after its button. */
export function DropdownMenu(props: ComponentProps<typeof Primitive.Root>) {
  return <Primitive.Root modal={false} {...props} />
}

export const DropdownMenuTrigger = Primitive.Trigger

export function DropdownMenuContent(props: ComponentProps<typeof Primitive.Content>) {
  return <Primitive.Content align="end" sideOffset={4} collisionPadding={16} {...withClass('menu', props)} />
}

interface DropdownMenuItemProps extends ComponentProps<typeof Primitive.Item> {
  destructive?: boolean
}

export function DropdownMenuItem({ destructive, ...props }: DropdownMenuItemProps) {
  return <Primitive.Item data-destructive={destructive || undefined} {...withClass('menu-item', props)} />
}
