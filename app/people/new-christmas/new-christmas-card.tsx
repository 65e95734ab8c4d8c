import { Link } from '@tanstack/react-router'
import { CalendarPlus } from 'lucide-react'
import { LinkRow } from '~/app/ui/page/link-row'
import { useMayStartChristmas } from './use-may-start-christmas'

export function NewChristmasCard({ activeYear }: { activeYear: number }) {
  if (!useMayStartChristmas(activeYear)) return null
  return (
    <Link to="/new-christmas" className="link-row rounded-surface bg-primary-soft px-4">
      <LinkRow icon={<CalendarPlus />} title="Start a new Christmas">
        Roll your plan over to a new Christmas. This year's gifts move into your memories and your people
        carry across.
      </LinkRow>
    </Link>
  )
}
