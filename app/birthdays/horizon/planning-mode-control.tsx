import { Focus } from 'lucide-react'
import type { useFocusMode } from './use-focus-mode'
import './planning-mode-control.css'

/** Leaves only what comes next on the page, and brings the rest back. */
export function PlanningModeControl({ isAvailable, isOn, toggle }: ReturnType<typeof useFocusMode>) {
  const [detail, label] = !isAvailable
    ? ['Add a plan to use this', 'Add a plan before using Focus mode']
    : isOn
      ? ['Show the full Home again', 'Turn off Focus mode and show the full Home']
      : ['Show only your current priority', 'Turn on Focus mode and show only your current priority']
  return (
    <fieldset aria-label="Gift planning mode" className="focus-switch">
      <button
        type="button"
        data-focus-mode-control
        aria-label={label}
        aria-pressed={isOn}
        disabled={!isAvailable}
        onClick={toggle}
      />
      {/* Lies on the button, which says the same in a whole sentence. */}
      <p aria-hidden="true">
        <Focus />
        <span>
          <strong>Focus mode</strong> {detail}
        </span>
        <b>{isOn ? 'On' : 'Off'}</b>
      </p>
    </fieldset>
  )
}
