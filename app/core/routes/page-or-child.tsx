import { Outlet, useChildMatches } from '@tanstack/react-router'
import type { ReactNode } from 'react'

/** A page that gives way to whichever page below its address is open. */
export function PageOrChild({ page }: { page: ReactNode }) {
  const hasChild = useChildMatches({ select: (matches) => matches.length > 0 })
  return hasChild ? <Outlet /> : page
}
