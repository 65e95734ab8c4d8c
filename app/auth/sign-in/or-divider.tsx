import type { ReactNode } from 'react'

/** Stands between two ways of doing the same. */
export function OrDivider({ children }: { children: ReactNode }) {
  return (
    <p className="my-3 flex items-center gap-3 text-support text-muted-foreground before:h-px before:flex-1 before:bg-border after:h-px after:flex-1 after:bg-border">
      {children}
    </p>
  )
}
