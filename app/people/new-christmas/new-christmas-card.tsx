import { Link } from '@tanstack/react-router'
import { CalendarPlus } from 'lucide-react'
import { localDateString } from '~/app/core/calendar/local-date'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { useIsOwner } from '~/app/planning/households/use-is-owner'
import { LinkRow } from '~/app/ui/page/link-row'

/** From Boxing Day on, until its owner has started the next Christmas. */
export function NewChristmasCard({ activeYear }: { activeYear: number }) {
  const isOver = localDateString(useCurrentLocalDate()) >= `${activeYear}-12-26`
  const isOwner = useIsOwner()
  if (!isOver || !isOwner) return null
  return (
    <Link to="/new-christmas" className="link-row rounded-surface bg-primary-soft px-4">
      <LinkRow icon={<CalendarPlus />} title="Start a new Christmas">
        Roll your plan over to a new Christmas. This year's gifts move into your memories and your people
        carry across.
      </LinkRow>
    </Link>
  )
}
