import { createLink, useRouter } from '@tanstack/react-router'
import { ChevronLeft } from 'lucide-react'
import type { ComponentProps, MouseEvent, ReactNode } from 'react'
import { withClass } from '../with-class'
import { cameFrom, stepsBack } from './way-here'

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

interface BackLinkProps extends ComponentProps<'a'> {
  /** Leads back to any page that somebody came from. The link is for those who came from elsewhere. */
  fromAnywhere?: boolean
}

/** Leads back to the place in the list where somebody was, if they came from there. */
export const BackLink = createLink(function BackLink({
  fromAnywhere,
  children,
  onClick,
  ...props
}: BackLinkProps) {
  const { history } = useRouter()
  const goBack = (event: MouseEvent<HTMLAnchorElement>) => {
    const { ctrlKey, metaKey, shiftKey, altKey, currentTarget } = event
    const opensElsewhere = ctrlKey || metaKey || shiftKey || altKey
    const steps = fromAnywhere ? stepsBack(history) : Number(cameFrom(history, currentTarget.pathname))
    if (opensElsewhere || steps === 0) return onClick?.(event)
    event.preventDefault()
    history.go(-steps)
  }
  return (
    <a {...withClass('back-link', { ...props, onClick: goBack })}>
      <ChevronLeft />
      {children}
    </a>
  )
})
