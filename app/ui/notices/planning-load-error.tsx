import { CircleAlert, RefreshCw } from 'lucide-react'
import { useEffect, useEffectEvent } from 'react'
import { Button } from '../button'

interface PlanningLoadErrorProps {
  title?: string
  onRetry: () => void
}

/** Stands in for a page whose data couldn't be read. Once the server is back it tries again by itself. */
export function PlanningLoadError({
  title = "Your gift planning couldn't load",
  onRetry,
}: PlanningLoadErrorProps) {
  useServerReturn(onRetry)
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

/** Tells when a server that was away answers again, also behind a gateway that spoke for it. */
function useServerReturn(onReturn: () => void) {
  const tell = useEffectEvent(onReturn)
  useEffect(() => {
    let wasAway = false
    const look = async () => {
      const answer = await fetch('/manifest.webmanifest', { method: 'HEAD', cache: 'no-store' }).catch(
        () => null,
      )
      if (wasAway && answer?.ok) tell()
      wasAway = !answer?.ok
    }
    void look()
    const timer = setInterval(look, 4_000)
    return () => clearInterval(timer)
  }, [])
}
