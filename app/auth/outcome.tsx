import type { ReactNode } from 'react'

/** What became of a form, in its place: read out at once, and where the keyboard goes on. */
export function Outcome({ children }: { children: ReactNode }) {
  return (
    <div role="status" tabIndex={-1} ref={focus} className="grid gap-2 wrap-anywhere outline-none">
      {children}
    </div>
  )
}

const focus = (element: HTMLElement | null) => element?.focus()
