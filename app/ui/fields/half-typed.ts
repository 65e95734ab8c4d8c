import { soundDays } from './limits'

/** A field with half a date in it, which reads as empty and would be saved as that, or with the year "27". */
export const halfTypedField = (form: HTMLFormElement | null) =>
  [...(form?.querySelectorAll('input') ?? [])].find((field) => field.validity.badInput || hasOddYear(field))

const hasOddYear = ({ type, value }: HTMLInputElement) =>
  type === 'date' && (yearOf(value) < yearOf(soundDays.min) || yearOf(value) > yearOf(soundDays.max))
const yearOf = (day: string) => Number.parseInt(day, 10)

/** Has the browser ask for the rest of it before a form is saved. */
export const isHalfTyped = (form: HTMLFormElement) => halfTypedField(form)?.reportValidity() === false
