import type { ReactNode } from 'react'

/** A page that only says what is being waited for. */
export function WaitingPage({ children }: { children: ReactNode }) {
  return (
    <p role="status" className="grid min-h-dvh place-items-center">
      {children}
    </p>
  )
}
