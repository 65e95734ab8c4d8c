import type { ChangeEvent, ComponentProps } from 'react'
import { Input } from './input'

/** A field for pounds. An amount pasted as it stands in a shop reaches it as a plain number. */
export function MoneyInput({ onChange, ...props }: ComponentProps<'input'>) {
  const write = (event: ChangeEvent<HTMLInputElement>, amount: string) => {
    // Written again, it would take the cursor to its end.
    if (amount !== event.target.value) event.target.value = amount
    onChange?.(event)
  }
  const finish = (event: ChangeEvent<HTMLInputElement>) => {
    const amount = finishedAmount(event.target.value)
    if (amount !== event.target.value) write(event, amount)
  }
  return (
    <Input
      inputMode="decimal"
      autoComplete="off"
      {...props}
      onChange={(event) => write(event, plainAmount(event.target.value))}
      onBlur={finish}
      onKeyDown={(event) => event.key === 'Enter' && finish({ ...event, target: event.currentTarget })}
    />
  )
}

export const plainAmount = (text: string) => text.replace(/[£\s]/g, '').replace(/,(?=\d{3}(\D|$))/g, '')

/** Some write pence after a comma. While they type, it may still become one between thousands. */
export const finishedAmount = (text: string) => text.replace(/^(\d*),(\d\d?)$/, '$1.$2')
