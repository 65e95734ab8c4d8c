import { ChevronDown } from 'lucide-react'
import { type MouseEvent, type ReactNode, useId } from 'react'
import { isHalfTyped } from '~/app/ui/fields/half-typed'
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

  /** Half a date would come back as none. */
  function toggle({ currentTarget: { form } }: MouseEvent<HTMLButtonElement>) {
    if (!open || !form || !isHalfTyped(form)) onOpenChange(!open)
  }

  return (
    <div className="form-details">
      <button type="button" aria-expanded={open} aria-controls={id} onClick={toggle}>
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
