import type { ComponentProps, ReactNode } from 'react'
import { withClass } from '~/app/ui/with-class'
import './member-row.css'

/** People one below the other, each in a row of their own. */
export const MemberRows = (props: ComponentProps<'ul'>) => <ul {...withClass('member-rows', props)} />

interface MemberRowProps {
  avatar: ReactNode
  name: string
  detail?: ReactNode
  /** What can be done, at the row's right edge. */
  children: ReactNode
}

/** What stands in a row about somebody. The element around it has the class `member-row`. */
export function MemberRow({ avatar, name, detail, children }: MemberRowProps) {
  return (
    <>
      {avatar}
      <span className="member-row-text">
        <strong>{name}</strong>
        {detail && <small>{detail}</small>}
      </span>
      {children}
    </>
  )
}
