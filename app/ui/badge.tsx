import type { ComponentProps } from 'react'
import { withClass } from './with-class'

interface BadgeProps extends ComponentProps<'div'> {
  /** The last three are how far a gift has come, or what is as urgent or as settled. */
  variant?: 'default' | 'secondary' | 'destructive' | 'outline' | 'idea' | 'to-buy' | 'bought'
}

export function Badge({ variant = 'default', ...props }: BadgeProps) {
  return <div data-variant={variant} {...withClass('badge', props)} />
}
