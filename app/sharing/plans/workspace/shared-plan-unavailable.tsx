/*
 * Fills the page with the reason a shared plan can't be shown, a way back to the visitor's own
 * plans and, where the caller gives one, a button to try again.
 */
import { Link } from '@tanstack/react-router'
import { CircleAlert } from 'lucide-react'
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { SharedPageFrame } from '../../shared-page-frame'

interface SharedPlanUnavailableProps {
  message: string
  /**
   * Left out where trying again can't help, as for an invalid link; then there is no such button.
   */
  onRetry?: () => Promise<unknown>
}

export function SharedPlanUnavailable({ message, onRetry }: SharedPlanUnavailableProps) {
  const [isTrying, setTrying] = useState(false)

  async function retry() {
    setTrying(true)
    // The page passes a query's refetch, which by default resolves even when the read fails, so
    // the button stops being busy either way.
    await onRetry?.()
    setTrying(false)
  }

  return (
    <SharedPageFrame>
      <div role="alert" className="grid justify-items-start gap-3">
        <CircleAlert className="text-destructive" />
        <h1 className="font-display text-page">This shared plan isn’t available</h1>
        <p>{message}</p>
        <div className="flex flex-wrap gap-2">
          {onRetry && (
            <Button variant="outline" busy={isTrying && 'Trying again…'} onClick={retry}>
              Try again
            </Button>
          )}
          <Button asChild variant="outline">
            <Link to="/all-plans">My plans</Link>
          </Button>
        </div>
      </div>
    </SharedPageFrame>
  )
}
