import { type ReactNode, useId, useState } from 'react'
import './planning-details.css'

interface DetailsDisclosureProps {
  summary: string
  mark: (isOpen: boolean) => ReactNode
  children: ReactNode
}

/** What a person's tag tells of their plan, open until somebody folds it away. */
export function DetailsDisclosure({ summary, mark, children }: DetailsDisclosureProps) {
  const id = useId()
  const [isOpen, setOpen] = useState(true)
  return (
    <>
      <button
        type="button"
        data-person-details-toggle
        aria-expanded={isOpen}
        aria-controls={id}
        onClick={() => setOpen(!isOpen)}
      >
        <span>
          Planning details
          <small>{summary}</small>
        </span>
        {mark(isOpen)}
      </button>
      {/* What is typed stays while it is out of sight. */}
      <div id={id} hidden={!isOpen} className="person-details">
        {children}
      </div>
    </>
  )
}
