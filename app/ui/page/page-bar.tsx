import { createLink, useRouter } from '@tanstack/react-router'
import { ChevronLeft } from 'lucide-react'
import type { ComponentProps, MouseEvent, ReactNode } from 'react'
import { withClass } from '../with-class'
import { pageBefore } from './way-here'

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

interface ReturnLinkProps extends ComponentProps<'a'> {
  /** Leads back to any page that somebody came from. The link is for those who came from elsewhere. */
  fromAnywhere?: boolean
}

function LinkBack({ fromAnywhere, onClick, ...props }: ReturnLinkProps) {
  const { history } = useRouter()
  const goBack = (event: MouseEvent<HTMLAnchorElement>) => {
    const { ctrlKey, metaKey, shiftKey, altKey, currentTarget } = event
    const opensElsewhere = ctrlKey || metaKey || shiftKey || altKey
    const before = pageBefore(history)
    if (opensElsewhere || !before || !(fromAnywhere || before.page === currentTarget.pathname)) {
      return onClick?.(event)
    }
    event.preventDefault()
    history.go(-before.steps)
  }
  const link = { ...props, onClick: goBack }
  return <a {...link} />
}

/** Leads back to the place in the list where somebody was, if they came from there. */
export const ReturnLink = createLink(LinkBack)

/** The same on top of a page. */
export const BackLink = createLink(function BackLink({ children, ...props }: ReturnLinkProps) {
  return (
    <LinkBack {...withClass('back-link', props)}>
      <ChevronLeft />
      {children}
    </LinkBack>
  )
})
