import type { KeyboardEvent, ReactNode } from 'react'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { FieldError } from '~/app/ui/fields/field-error'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Select } from '~/app/ui/fields/select'
import { enterLink, isInvalidAmount, validLink } from './capture-form'
import { selectProductOption } from './product-answer'
import type { QuickCapture } from './use-quick-capture'

interface CaptureFieldProps {
  capture: QuickCapture
}

/** The product as it will be found again. A shop's picture that doesn't load isn't kept either. */
export function CapturePreview({
  capture,
  alt,
  children,
}: CaptureFieldProps & { alt: string; children: ReactNode }) {
  const { photo, change } = capture
  const drop = () => change((form) => ({ ...form, productImage: null }))
  return (
    <GiftPhoto image={photo.preview} alt={alt} onBroken={photo.file ? undefined : drop}>
      {children}
    </GiftPhoto>
  )
}

export function PhotoNotes({ capture: { photo } }: CaptureFieldProps) {
  return (
    <>
      {photo.error && <FieldError>{photo.error}</FieldError>}
      <p role="status" className="helper-line empty:hidden">
        {photo.status}
      </p>
    </>
  )
}

/** One choice for each of size, colour and the like. */
export function OptionFields({ capture: { form, change } }: CaptureFieldProps) {
  return form.availableOptions.map(({ name, values }) => (
    <FormField key={name} label={name}>
      <Select
        value={form.selectedOptions[name] ?? ''}
        disabled={form.variantPending}
        onChange={({ target }) => change((form) => selectProductOption(form, name, target.value))}
      >
        <option value="" disabled>
          Choose {name.toLowerCase()}
        </option>
        {values.map((value) => (
          <option key={value}>{value}</option>
        ))}
      </Select>
    </FormField>
  ))
}

interface ShopPriceFieldProps extends CaptureFieldProps {
  label: string
  placeholder: string
}

export function ShopPriceField({ capture: { form, text }, label, placeholder }: ShopPriceFieldProps) {
  const isInvalid = isInvalidAmount(form.price)
  return (
    <FormField label={label} hint={isInvalid && 'This price is invalid and will be left out when saving.'}>
      <MoneyInput placeholder={placeholder} {...text('price')} />
    </FormField>
  )
}

/** Whoever pastes a link wants to see its product, and say who it is for: Enter closes a phone's keyboard. */
function lookBeforeSaving(event: KeyboardEvent<HTMLInputElement>) {
  if (event.key !== 'Enter') return
  event.preventDefault()
  event.currentTarget.blur()
}

interface LinkFieldProps extends CaptureFieldProps {
  id?: string
  /** What is said of a link that is none. */
  invalid: string
}

export function LinkField({ capture: { form, change }, id, invalid }: LinkFieldProps) {
  return (
    <FormField label="Link to item" hint={form.productUrl.trim() && !validLink(form) && invalid}>
      <Input
        id={id}
        inputMode="url"
        enterKeyHint="done"
        autoComplete="off"
        placeholder="https://…"
        value={form.productUrl}
        onKeyDown={lookBeforeSaving}
        onChange={({ target }) => change((form) => enterLink(form, target.value))}
      />
    </FormField>
  )
}
