import { useEffect, useRef } from 'react'

/** For a form: leads to the field that has to be put right, once it is marked as invalid. */
export function useFocusOnProblem(problem: { field?: unknown } | null) {
  const form = useRef<HTMLFormElement>(null)
  useEffect(() => {
    if (problem?.field) form.current?.querySelector<HTMLElement>('[aria-invalid="true"]')?.focus()
  }, [problem])
  return form
}
