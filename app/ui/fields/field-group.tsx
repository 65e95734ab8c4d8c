import { type ReactNode, useId } from 'react'
import { FieldError } from './field-error'
import { useRefusal } from './form'

interface FieldGroupProps {
  /** By which the form refuses it. */
  name: string
  label: ReactNode
  children: ReactNode
}

/** Several controls that give one answer, such as the people a gift is for. */
export function FieldGroup({ name, label, children }: FieldGroupProps) {
  const id = useId()
  const refusal = useRefusal(name)
  return (
    <fieldset
      aria-labelledby={id}
      aria-describedby={refusal && `${id}-error`}
      data-refused={refusal && ''}
      className="min-w-0"
    >
      <p id={id} className="mb-2 text-small font-bold">
        {label}
      </p>
      {children}
      {refusal && <FieldError id={`${id}-error`}>{refusal}</FieldError>}
    </fieldset>
  )
}
