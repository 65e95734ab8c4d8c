import { ChevronDown } from 'lucide-react'
import type { ReactNode } from 'react'

interface DisclosureProps {
  summary: ReactNode
  children: ReactNode
}

/** Keeps what few people need out of sight until they ask for it. */
export function Disclosure({ summary, children }: DisclosureProps) {
  return (
    <details className="disclosure">
      <summary>
        {summary}
        <ChevronDown />
      </summary>
      {children}
    </details>
  )
}
