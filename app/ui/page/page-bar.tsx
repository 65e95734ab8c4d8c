import { createLink, useRouter } from '@tanstack/react-router'
import { ChevronLeft } from 'lucide-react'
import type { ComponentProps, MouseEvent, ReactNode } from 'react'
import { withClass } from '../with-class'
import { cameFrom } from './way-here'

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

/** Leads back to the place in the list where somebody was, if they came from there. */
export const BackLink = createLink(function BackLink({ children, onClick, ...props }: ComponentProps<'a'>) {
  const { history } = useRouter()
  const goBack = (event: MouseEvent<HTMLAnchorElement>) => {
    const { ctrlKey, metaKey, shiftKey, altKey, currentTarget } = event
    const opensElsewhere = ctrlKey || metaKey || shiftKey || altKey
    if (opensElsewhere || !cameFrom(history, currentTarget.pathname)) return onClick?.(event)
    event.preventDefault()
    history.back()
  }
  return (
    <a {...withClass('back-link', { ...props, onClick: goBack })}>
      <ChevronLeft />
      {children}
    </a>
  )
})
