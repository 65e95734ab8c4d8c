import { createLink } from '@tanstack/react-router'
import { ChevronLeft } from 'lucide-react'
import type { ComponentProps, ReactNode } from 'react'
import { withClass } from '../with-class'

interface PageBarProps {
  back: ReactNode
  /** What can be done with the whole page, as icon buttons. */
  children?: ReactNode
}

/** The way back and the actions of a page, on top of it. */
export function PageBar({ back, children }: PageBarProps) {
  return (
    <div className="page-bar">
      {back}
      <div>{children}</div>
    </div>
  )
}

export const BackLink = createLink(function BackLink({ children, ...props }: ComponentProps<'a'>) {
  return (
    <a {...withClass('back-link', props)}>
      <ChevronLeft />
      {children}
    </a>
  )
})
