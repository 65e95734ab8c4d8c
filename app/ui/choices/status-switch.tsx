import type { ComponentProps } from 'react'
import { withClass } from '../with-class'

interface StatusSwitchProps<Status extends string> extends Omit<ComponentProps<'fieldset'>, 'onChange'> {
  statuses: readonly { value: Status; label: string; count?: number }[]
  current: Status
  onChange: (status: Status) => void
}

/** Which part of a list is shown, with how much each part holds where that is not in its label. Name it with `aria-label`. */
export function StatusSwitch<Status extends string>({
  statuses,
  current,
  onChange,
  ...props
}: StatusSwitchProps<Status>) {
  return (
    <fieldset {...withClass('status-switch', props)}>
      {statuses.map(({ value, label, count }) => (
        <button key={value} type="button" aria-pressed={value === current} onClick={() => onChange(value)}>
          {count !== undefined && <span className="font-display">{count} </span>}
          {label}
        </button>
      ))}
    </fieldset>
  )
}
