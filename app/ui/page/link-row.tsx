import { ChevronRight } from 'lucide-react'
import type { ReactNode } from 'react'
import { SettingText } from './setting-row'
import './link-row.css'

interface LinkRowProps {
  icon: ReactNode
  eyebrow?: ReactNode
  title: ReactNode
  children: ReactNode
}

/** What stands in a row that leads somewhere. All of it is one link or button with the class `link-row`. */
export function LinkRow({ icon, eyebrow, title, children }: LinkRowProps) {
  return (
    <>
      {icon}
      <SettingText eyebrow={eyebrow} title={title} detail={children} />
      <ChevronRight />
    </>
  )
}
