import type { ReactNode } from 'react'

/** A page that only says what is being waited for. */
export function WaitingPage({ children }: { children: ReactNode }) {
  return (
    <main className="grid min-h-dvh place-items-center">
      <p role="status">{children}</p>
    </main>
  )
}
