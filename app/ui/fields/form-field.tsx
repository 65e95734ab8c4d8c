import { cloneElement, type ReactElement, type ReactNode, useId } from 'react'
import { FieldError } from './field-error'
import { useRefusal } from './form'

interface FormFieldProps {
  label: ReactNode
  /** Only read out: what stands around the field says it already. */
  isLabelHidden?: boolean
  required?: boolean
  hint?: ReactNode
  /** Left out, it is what the form has against the field, by the name of its control. */
  error?: ReactNode
  /** One control; its label, hint and error are tied to it here. */
  children: ReactElement<ControlProps>
}

interface ControlProps {
  id?: string
  name?: string
  'aria-describedby'?: string
  'aria-invalid'?: true
  'aria-required'?: boolean
}

export function FormField({
  label,
  isLabelHidden,
  required,
  hint,
  error: given,
  children: control,
}: FormFieldProps) {
  const ownId = useId()
  const refusal = useRefusal(control.props.name)
  const error = given || refusal
  const id = control.props.id ?? ownId
  const about = [control.props['aria-describedby'], error && `${id}-error`, hint && `${id}-hint`]
  return (
    <div className="form-field">
      <label htmlFor={id} className={isLabelHidden ? 'sr-only' : undefined}>
        {label}
        {required && ' *'}
      </label>
      {cloneElement(control, {
        id,
        'aria-describedby': about.filter(Boolean).join(' ') || undefined,
        'aria-invalid': error ? true : undefined,
        'aria-required': required,
      })}
      {error && <FieldError id={`${id}-error`}>{error}</FieldError>}
      {hint && (
        <p id={`${id}-hint`} className="helper-line">
          {hint}
        </p>
      )}
    </div>
  )
}
