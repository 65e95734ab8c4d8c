import { ChevronDown } from 'lucide-react'
import type { ReactNode } from 'react'

interface DisclosureProps {
  summary: ReactNode
  /** `lg` stands among the sections of a page. */
  size?: 'lg'
  children: ReactNode
}

/** Keeps what few people need out of sight until they ask for it. */
export function Disclosure({ summary, size, children }: DisclosureProps) {
  return (
    <details className="disclosure" data-size={size}>
      <summary>
        {summary}
        <ChevronDown />
      </summary>
      {children}
    </details>
  )
}
