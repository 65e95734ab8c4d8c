import type { LucideIcon } from 'lucide-react'
import './bottom-tabs.css'

interface BottomTabsProps<Tab> {
  /** Whose parts these are, for those who can't see them. */
  label: string
  tabs: readonly Tab[]
  isCurrent: (tab: Tab) => boolean
  onOpen: (tab: Tab) => void
}

/** The parts of something large, always in reach of a thumb. */
export function BottomTabs<Tab extends { label: string; Icon: LucideIcon }>({
  label,
  tabs,
  isCurrent,
  onOpen,
}: BottomTabsProps<Tab>) {
  return (
    <nav aria-label={label} className="bottom-tabs">
      {tabs.map((tab) => (
        <button
          key={tab.label}
          type="button"
          aria-current={isCurrent(tab) ? 'page' : undefined}
          onClick={() => onOpen(tab)}
        >
          <tab.Icon />
          <span>{tab.label}</span>
        </button>
      ))}
    </nav>
  )
}
