import type { ReactNode } from 'react'
import { EmailAddress } from '~/app/ui/email-address'
import { SettingText } from '~/app/ui/page/setting-row'
import './member-row.css'

interface MemberRowProps {
  avatar: ReactNode
  name: string
  detail?: ReactNode
  /** What can be done, at the row's right edge. */
  children: ReactNode
}

/** What stands in a row about somebody. The element around it has the class `member-row`, the list `setting-rows`. */
export function MemberRow({ avatar, name, detail, children }: MemberRowProps) {
  return (
    <>
      {avatar}
      <SettingText title={<EmailAddress>{name}</EmailAddress>} detail={detail} />
      {children}
    </>
  )
}
