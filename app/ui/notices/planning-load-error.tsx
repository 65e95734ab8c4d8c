import { CircleAlert, RefreshCw } from 'lucide-react'
import { Button } from '../button'

interface PlanningLoadErrorProps {
  title?: string
  onRetry: () => void
}

/** Stands in for a page whose data couldn't be read. */
export function PlanningLoadError({
  title = "Your gift planning couldn't load",
  onRetry,
}: PlanningLoadErrorProps) {
  return (
    <div className="load-error" role="alert">
      <span className="load-error-mark">
        <CircleAlert />
      </span>
      <h1 className="font-display text-section">{title}</h1>
      <p>Check your connection and try again. Your saved gifts have not been removed.</p>
      <Button variant="outline" onClick={onRetry}>
        <RefreshCw />
        Try again
      </Button>
    </div>
  )
}
