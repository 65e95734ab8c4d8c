import { useState, useSyncExternalStore } from 'react'
import { isTyping } from './typed-words'

/**
 * What a page is about, as it is now. Where somebody else removes it, it stays as it last was for as long as a form on
 * the page is typed in: the form can then say what happened, and its words can be copied.
 */
export function useWhileTyping<Value extends object>(value: Value | null | undefined) {
  const [last, setLast] = useState(value)
  if (value && value !== last) setLast(value)
  const isGone = !value && !!last
  const isHeld = useSyncExternalStore(isGone ? lookOften : lookNever, isTyping, () => false)
  return value ?? (isHeld ? last : value)
}

const lookNever = () => () => {}
function lookOften(onLook: () => void) {
  const timer = setInterval(onLook, 500)
  return () => clearInterval(timer)
}
