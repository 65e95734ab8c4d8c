import type { ComponentProps } from 'react'
import { Input } from './input'

/** A field for pounds. An amount pasted as it stands in a shop reaches it as a plain number. */
export function MoneyInput({ onChange, ...props }: ComponentProps<'input'>) {
  return (
    <Input
      inputMode="decimal"
      autoComplete="off"
      {...props}
      onChange={(event) => {
        const amount = plainAmount(event.target.value)
        // Written again, it would take the cursor to its end.
        if (amount !== event.target.value) event.target.value = amount
        onChange?.(event)
      }}
    />
  )
}

export const plainAmount = (text: string) => text.replace(/[£\s]/g, '').replace(/,(?=\d{3}(\D|$))/g, '')
