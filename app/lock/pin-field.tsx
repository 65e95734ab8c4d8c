import type { ReactNode } from 'react'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { sanitizePin } from './pin'

interface PinFieldProps {
  label: string
  value: string
  onChange: (pin: string) => void
  disabled?: boolean
  autoFocus?: boolean
  error?: ReactNode
}

export function PinField({ label, error, onChange, ...props }: PinFieldProps) {
  return (
    <FormField label={label} error={error}>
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
