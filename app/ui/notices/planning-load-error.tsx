import { CircleAlert, RefreshCw } from 'lucide-react'
import { Button } from '../button'

interface PlanningLoadErrorProps {
  title?: string
  onRetry: () => void
}

export function PlanningLoadError({
  title = "Your gift planning couldn't load",
  onRetry,
}: PlanningLoadErrorProps) {
  return (
    <div className="load-error" role="alert">
      <span className="load-error-mark">
        <CircleAlert />
      </span>
      <h2 className="font-display text-section">{title}</h2>
      <p>Check your connection and try again. Your saved gifts have not been removed.</p>
      <Button variant="outline" onClick={onRetry}>
        <RefreshCw />
        Try again
      </Button>
    </div>
  )
}
