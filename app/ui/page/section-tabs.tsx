import { type KeyboardEvent, type MouseEvent, type ReactNode, useId, useState } from 'react'
import './section-tabs.css'

interface SectionTabsProps {
  label: string
  tabs: { value: string; label: ReactNode; content: ReactNode }[]
}

/** Changes what stands below them. Only the open one's content is there. */
export function SectionTabs({ label, tabs }: SectionTabsProps) {
  const id = useId()
  const [open, setOpen] = useState(tabs[0]?.value)
  return (
    <div>
      <div role="tablist" aria-label={label} className="section-tabs" onKeyDown={goOn}>
        {tabs.map(({ value, label }) => (
          <button
            key={value}
            id={`${id}${value}`}
            type="button"
            role="tab"
            aria-selected={value === open}
            aria-controls={value === open ? `${id}${value}-panel` : undefined}
            tabIndex={value === open ? 0 : -1}
            onMouseDown={focusQuietly}
            onFocus={() => setOpen(value)}
            onClick={() => setOpen(value)}
          >
            {label}
          </button>
        ))}
      </div>
      {tabs
        .filter(({ value }) => value === open)
        .map(({ value, content }) => (
          <div
            key={value}
            id={`${id}${value}-panel`}
            role="tabpanel"
            aria-labelledby={`${id}${value}`}
            className="page mt-5"
            tabIndex={-1}
          >
            {content}
          </div>
        ))}
    </div>
  )
}

/** From tab to tab with the arrow keys, round and round. */
function goOn(event: KeyboardEvent<HTMLElement>) {
  // With one of these, the browser means something else by them, such as a page back.
  if (event.altKey || event.ctrlKey || event.metaKey || event.shiftKey) return
  const tabs = [...event.currentTarget.querySelectorAll<HTMLElement>('[role=tab]')]
  const place = tabs.findIndex((tab) => tab.matches(':focus'))
  const next = { ArrowRight: place + 1, ArrowLeft: place - 1, Home: 0, End: -1 }[event.key]
  if (next === undefined) return
  event.preventDefault()
  tabs.at(next % tabs.length)?.focus()
}

/** Focused by a script, the first thing that somebody presses on a page would get the frame meant for keyboards. */
const focusQuietly = ({ currentTarget }: MouseEvent<HTMLElement>) =>
  currentTarget.focus({ focusVisible: false })
