/*
 * A labelled password input for PINs that passes on only digits, at most eight, whatever is typed
 * or pasted.
 */
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { sanitizePin } from './pin'

interface PinFieldProps {
  label: string
  /** By which the form refuses it. */
  name: string
  value: string
  onChange: (pin: string) => void
  disabled?: boolean
  autoFocus?: boolean
}

/**
 * onChange is taken out of the props because the rest are spread last and would otherwise replace
 * the cleaning handler. Typing 12a4 reports 124.
 */
export function PinField({ label, onChange, ...props }: PinFieldProps) {
  return (
    <FormField label={label}>
      <Input
        type="password"
        inputMode="numeric"
        autoComplete="off"
        pattern="[0-9]*"
        minLength={4}
        maxLength={8}
        onChange={({ target }) => onChange(sanitizePin(target.value))}
        {...props}
      />
    </FormField>
  )
}
