import { useLayoutEffect, useRef, useState } from 'react'
import { returnFocusTo } from './return-focus-to'

/** Gives the button around it, or the select beside it, the focus back that it has when it gets disabled. */
export function KeptFocus() {
  const mark = useRef<HTMLElement>(null)
  // Asked for before the control is disabled, which takes the focus from it at once.
  const [focused] = useState(() => globalThis.document?.activeElement)
  useLayoutEffect(() => {
    const control = mark.current?.closest('button') ?? mark.current?.parentElement?.querySelector('select')
    if (control && control === focused) return () => returnFocusTo(control)
  }, [focused])
  return <i ref={mark} hidden />
}
