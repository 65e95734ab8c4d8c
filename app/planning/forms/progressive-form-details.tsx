import { ChevronDown } from 'lucide-react'
import { type ReactNode, useId } from 'react'
import './progressive-form-details.css'

interface ProgressiveFormDetailsProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  summary?: ReactNode
  children: ReactNode
}

/** Keeps the optional fields of a form out of sight until they are asked for. */
export function ProgressiveFormDetails({
  open,
  onOpenChange,
  summary = 'Optional information. Add only what helps.',
  children,
}: ProgressiveFormDetailsProps) {
  const id = useId()
  return (
    <div className="form-details">
      <button type="button" aria-expanded={open} aria-controls={id} onClick={() => onOpenChange(!open)}>
        <span>
          More details
          <small>{summary}</small>
        </span>
        <ChevronDown />
      </button>
      {open && <div id={id}>{children}</div>}
    </div>
  )
}
