import type { LucideIcon } from 'lucide-react'

interface BottomTabsProps<Tab> {
  /** Whose parts these are, for those who can't see them. */
  label: string
  tabs: readonly Tab[]
  isCurrent: (tab: Tab) => boolean
  /** What is new behind a tab, for those who can't see its dot. */
  newsOf?: (tab: Tab) => string | false
  /** Left out while the tabs only show what is coming. */
  onOpen?: (tab: Tab) => void
}

/** The parts of something large, always in reach of a thumb. */
export function BottomTabs<Tab extends { label: string; Icon: LucideIcon }>({
  label,
  tabs,
  isCurrent,
  newsOf,
  onOpen,
}: BottomTabsProps<Tab>) {
  return (
    <nav aria-label={label} className="bottom-tabs">
      {tabs.map((tab) => (
        <button
          key={tab.label}
          type="button"
          aria-current={isCurrent(tab) ? 'page' : undefined}
          onClick={() => onOpen?.(tab)}
        >
          <tab.Icon />
          <span>{tab.label}</span>
          {newsOf?.(tab) && <small>{newsOf(tab)}</small>}
        </button>
      ))}
    </nav>
  )
}
