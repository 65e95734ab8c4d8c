import * as Tabs from 'radix-ui/tabs'
import type { MouseEvent, ReactNode } from 'react'
import './section-tabs.css'

interface SectionTabsProps {
  label: string
  tabs: { value: string; label: ReactNode; content: ReactNode }[]
}

/** Changes what stands below them. Only the open one's content is there. */
export function SectionTabs({ label, tabs }: SectionTabsProps) {
  return (
    <Tabs.Root defaultValue={tabs[0]?.value}>
      <Tabs.List aria-label={label} className="section-tabs">
        {tabs.map((tab) => (
          <Tabs.Trigger key={tab.value} value={tab.value} onMouseDown={focusQuietly}>
            {tab.label}
          </Tabs.Trigger>
        ))}
      </Tabs.List>
      {tabs.map((tab) => (
        <Tabs.Content key={tab.value} value={tab.value} className="page mt-5" tabIndex={-1}>
          {tab.content}
        </Tabs.Content>
      ))}
    </Tabs.Root>
  )
}

/** Focused by a script, the first thing that somebody presses on a page would get the frame meant for keyboards. */
const focusQuietly = ({ currentTarget }: MouseEvent<HTMLElement>) =>
  currentTarget.focus({ focusVisible: false })
