import { CloudOff, RefreshCw } from 'lucide-react'
import type { ReactNode } from 'react'
import { Button } from '../button'

interface OldCopyProps {
  /** What couldn't be read again, and that it stays as it was. */
  children: ReactNode
  onRetry: () => void
}

/** Above what is still shown after a refresh that failed. */
export const OldCopy = ({ children, onRetry }: OldCopyProps) => (
  <div role="status" className="banner" data-warning>
    <CloudOff />
    <div>
      <p className="banner-title">This may be out of date</p>
      <p className="banner-detail">{children}</p>
      <Button variant="outline" size="sm" className="mt-2" onClick={onRetry}>
        <RefreshCw />
        Try again
      </Button>
    </div>
  </div>
)
