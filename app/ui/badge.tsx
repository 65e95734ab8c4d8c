import type { ComponentProps } from 'react'
import { withClass } from './with-class'

export interface BadgeProps extends ComponentProps<'div'> {
  variant?: 'default' | 'secondary' | 'destructive' | 'outline'
}

export function Badge({ variant = 'default', ...props }: BadgeProps) {
  return <div data-variant={variant} {...withClass('badge', props)} />
}
