import { CircleAlert, CloudOff, RefreshCw } from 'lucide-react'
import type { ReactNode } from 'react'
import { Button } from '../button'

interface LoadErrorProps {
  title: string
  /** What is safe, and what to do. */
  children: ReactNode
  /** What was read before is still shown. */
  isOnlyOld?: boolean
  isTrying?: boolean
  onRetry: () => void
}

/** Stands in for a list, or above one that couldn't be read again, while the rest of its page can be used. */
export function LoadError({ title, children, isOnlyOld = false, isTrying, onRetry }: LoadErrorProps) {
  const look = isOnlyOld ? { role: 'status', 'data-warning': true } : { role: 'alert', 'data-failed': true }
  return (
    <div className="banner" {...look}>
      {isOnlyOld ? <CloudOff /> : <CircleAlert />}
      <div>
        <p className="banner-title">{title}</p>
        <p className="banner-detail">{children}</p>
        <Button
          variant="outline"
          size="sm"
          className="mt-2"
          busy={isTrying && 'Trying again…'}
          onClick={onRetry}
        >
          <RefreshCw />
          Try again
        </Button>
      </div>
    </div>
  )
}
