import type { ComponentProps } from 'react'
import { withClass } from '../with-class'

interface RibbonProps extends Omit<ComponentProps<'div'>, 'children'> {
  /** What it measures, for those who can't see it. */
  label: string
  /** The solid part. */
  value: number
  /** The paler part after it, such as what is still to be spent. */
  planned?: number
  /** Nothing to measure against when 0: the ribbon is an empty track. */
  max?: number
}

/**
 * Every bar of progress. Past its end it is full and red, and still shows how much of that is only planned. The
 * words beside it say by how much.
 */
export function Ribbon({ label, value, planned = 0, max = 100, ...props }: RibbonProps) {
  const track = withClass('ribbon', props)
  if (max <= 0) return <div {...track} aria-hidden />
  const reached = value + planned
  const over = reached > max
  const width = (part: number) => ({ width: `${(part / (over ? reached : max)) * 100}%` })
  return (
    <div
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={max}
      aria-valuenow={Math.min(Math.max(reached, 0), max)}
      data-over={over || undefined}
      {...track}
    >
      {planned > 0 && <div className="planned" style={width(reached)} />}
      <div style={width(value)} />
    </div>
  )
}
