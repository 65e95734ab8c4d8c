import type { ComponentProps, ReactNode } from 'react'
import { withClass } from '../with-class'
import './state-card.css'

interface StateCardProps extends Omit<ComponentProps<'section'>, 'title'> {
  icon: ReactNode
  title: ReactNode
  /** It protects or reminds now. */
  isOn?: boolean
}

/** How something stands that is on or off, and what that means. */
export function StateCard({ icon, title, isOn, children, ...props }: StateCardProps) {
  return (
    <section data-on={isOn || undefined} {...withClass('state-card', props)}>
      {icon}
      <div>
        <h2 className="font-display text-section">{title}</h2>
        {children}
      </div>
    </section>
  )
}
