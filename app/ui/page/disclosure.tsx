import { ChevronDown } from 'lucide-react'
import { type ReactNode, useState } from 'react'

interface DisclosureProps {
  summary: ReactNode
  /** `lg` stands among the sections of a page. */
  size?: 'lg'
  icon?: ReactNode
  /** Makes the content only when it is first opened, as it has to be read first. */
  later?: boolean
  children: ReactNode
}

/** Keeps what few people need out of sight until they ask for it. */
export function Disclosure({ summary, size, icon = <ChevronDown />, later, children }: DisclosureProps) {
  const [wasOpened, setOpened] = useState(false)
  return (
    <details className="disclosure" data-size={size} onToggle={() => setOpened(true)}>
      <summary>
        {summary}
        {icon}
      </summary>
      {(!later || wasOpened) && children}
    </details>
  )
}
