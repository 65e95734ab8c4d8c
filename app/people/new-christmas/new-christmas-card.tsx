import { Link } from '@tanstack/react-router'
import { localDateString } from '~/app/core/calendar/local-date'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { useIsOwner } from '~/app/planning/households/use-is-owner'
import { Button } from '~/app/ui/button'

/** From Boxing Day on, until its owner has started the next Christmas. */
export function NewChristmasCard({ activeYear }: { activeYear: number }) {
  const isOver = localDateString(useCurrentLocalDate()) >= `${activeYear}-12-26`
  const isOwner = useIsOwner()
  if (!isOver || !isOwner) return null
  return (
    <section
      aria-labelledby="new-christmas"
      className="grid items-center gap-3 rounded-surface bg-primary-soft px-4 pt-3.5 pb-4 sm:flex sm:gap-6"
    >
      <div>
        <h2 id="new-christmas" className="font-display text-tile">
          Start a new Christmas
        </h2>
        <p className="mt-1 text-small text-muted-foreground">
          Roll your plan over to a new Christmas. This year's gifts move into your memories and your people
          carry across.
        </p>
      </div>
      <Button variant="outline" asChild>
        <Link to="/new-christmas">Start a new Christmas</Link>
      </Button>
    </section>
  )
}
