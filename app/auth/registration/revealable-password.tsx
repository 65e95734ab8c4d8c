/*
 * Wraps the input in a span with a button that switches its type between `password` and `text`;
 * what was typed stays, since the same input element remains mounted.
 */
import { Eye, EyeOff } from 'lucide-react'
import { type ComponentProps, useState } from 'react'
import { Input } from '~/app/ui/fields/input'
import { notKept } from '~/app/ui/typed/typed-words'

/** A password field that shows what is typed when asked to. */
export function RevealablePassword(props: ComponentProps<'input'>) {
  const [shown, setShown] = useState(false)
  // The input's `type` and `className` come after the caller's props and win over them. The toggle
  // has the type `button`, which keeps it from submitting the form.
  return (
    <span className="relative grid">
      <Input {...notKept} {...props} type={shown ? 'text' : 'password'} className="pr-12" />
      <button
        type="button"
        aria-label={shown ? 'Hide password' : 'Show password'}
        aria-pressed={shown}
        onClick={() => setShown(!shown)}
        className="absolute inset-y-0 right-0 grid w-12 cursor-pointer place-items-center text-muted-foreground"
      >
        {shown ? <EyeOff /> : <Eye />}
      </button>
    </span>
  )
}
