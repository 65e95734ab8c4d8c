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

/** Every bar of progress. Past its end it turns red; the words beside it say by how much. */
export function Ribbon({ label, value, planned = 0, max = 100, ...props }: RibbonProps) {
  const track = withClass('ribbon', props)
  if (max <= 0) return <div {...track} aria-hidden />
  const reached = value + planned
  const over = reached > max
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
      {planned > 0 && !over && <div className="planned" style={{ width: `${(reached / max) * 100}%` }} />}
      <div style={{ width: over ? '100%' : `${(value / max) * 100}%` }} />
    </div>
  )
}
