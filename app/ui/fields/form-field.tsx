import { cloneElement, type ReactElement, type ReactNode, useId } from 'react'
import { FieldError } from './field-error'

interface FormFieldProps {
  label: ReactNode
  required?: boolean
  hint?: ReactNode
  error?: ReactNode
  /** One control; its label, hint and error are tied to it here. */
  children: ReactElement<ControlProps>
}

interface ControlProps {
  id?: string
  'aria-describedby'?: string
  'aria-invalid'?: boolean
  'aria-required'?: boolean
}

export function FormField({ label, required, hint, error, children: control }: FormFieldProps) {
  const ownId = useId()
  const id = control.props.id ?? ownId
  const about = [control.props['aria-describedby'], hint && `${id}-hint`, error && `${id}-error`]
  return (
    <div className="form-field">
      <label htmlFor={id}>
        {label}
        {required && ' *'}
      </label>
      {cloneElement(control, {
        id,
        'aria-describedby': about.filter(Boolean).join(' ') || undefined,
        'aria-invalid': error ? true : control.props['aria-invalid'],
        'aria-required': required,
      })}
      {hint && (
        <p id={`${id}-hint`} className="helper-line">
          {hint}
        </p>
      )}
      {error && <FieldError id={`${id}-error`}>{error}</FieldError>}
    </div>
  )
}
