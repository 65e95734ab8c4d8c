import { CircleAlert, RefreshCw } from 'lucide-react'
import type { ReactNode } from 'react'
import { Button } from '../button'

interface LoadErrorProps {
  title: string
  /** What is safe, and what to do. */
  children: ReactNode
  onRetry: () => void
}

/** Stands in for a list, while the rest of its page can be used. */
export function LoadError({ title, children, onRetry }: LoadErrorProps) {
  return (
    <div role="alert" className="banner" data-failed>
      <CircleAlert />
      <div>
        <p className="banner-title">{title}</p>
        <p className="banner-detail">{children}</p>
        <Button variant="outline" size="sm" className="mt-2" onClick={onRetry}>
          <RefreshCw />
          Try again
        </Button>
      </div>
    </div>
  )
}
