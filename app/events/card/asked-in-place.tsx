/*
 * Shows a question with a cancel and a confirm button and leaves both outcomes to the caller, who
 * also decides when it appears and goes.
 */
import { type ReactNode, useId } from 'react'
import { Button } from '~/app/ui/button'

interface AskedInPlaceProps {
  question: string
  note?: string
  confirm: string
  /**
   * While this holds text, Cancel is disabled and Escape does nothing, so a running change can't
   * be dismissed.
   */
  busy?: string | false
  onCancel: () => void
  onConfirm: () => void
  children?: ReactNode
}

/** A question about an event, where the button that raised it stood. It takes the focus as it appears. */
export function AskedInPlace({ question, note, confirm, busy, ...asked }: AskedInPlaceProps) {
  const questionId = useId()
  return (
    <fieldset
      ref={focusOnce}
      tabIndex={-1}
      aria-labelledby={questionId}
      className="asked-in-place"
      onKeyDown={({ key }) => key === 'Escape' && !busy && asked.onCancel()}
    >
      <p id={questionId}>{question}</p>
      {note && <p>{note}</p>}
      <div>
        <Button variant="outline" disabled={!!busy} onClick={asked.onCancel}>
          Cancel
        </Button>
        <Button busy={busy} onClick={asked.onConfirm}>
          {confirm}
        </Button>
      </div>
    </fieldset>
  )
}

/**
 * Kept outside the component so that the ref stays the same function. One created during render
 * would be called again at each redraw and pull the focus back to the question.
 */
const focusOnce = (question: HTMLElement | null) => question?.focus({ preventScroll: true })
