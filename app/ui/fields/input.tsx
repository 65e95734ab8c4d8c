/*
 * An input that limits its length by its name, and a date to `soundDays`.
 */
import type { ComponentProps } from 'react'
import { withClass } from '../with-class'
import { longestIn, soundDays } from './limits'

/**
 * Each bound falls back on its own: a caller's `min` leaves the usual `max`.
 */
export function Input({ min, max, ...props }: ComponentProps<'input'>) {
  const days = props.type === 'date' ? soundDays : undefined
  return (
    <input
      maxLength={longestIn(props.name)}
      min={min ?? days?.min}
      max={max ?? days?.max}
      {...withClass('field', props)}
    />
  )
}
