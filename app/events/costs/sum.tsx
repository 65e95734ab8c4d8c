import type { ReactNode } from 'react'
import './sum.css'

interface SumProps {
  label: string
  /** The one that matters most. */
  isTotal?: boolean
  /** More than there should be. */
  isOver?: boolean
  children: ReactNode
}

/** An amount at the end of its line, in a list with the class `sums`. */
export const Sum = ({ label, isTotal, isOver, children }: SumProps) => (
  <div data-total={isTotal} data-over={isOver || undefined}>
    <dt>{label}</dt>
    <dd>{children}</dd>
  </div>
)
