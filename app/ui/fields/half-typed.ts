/** A field with half a date in it. It reads as empty, and would be saved as that. */
export const halfTypedField = (form: HTMLFormElement | null) =>
  [...(form?.querySelectorAll('input') ?? [])].find((field) => field.validity.badInput)

/** Has the browser ask for the rest of it before a form is saved. */
export const isHalfTyped = (form: HTMLFormElement) => halfTypedField(form)?.reportValidity() === false
