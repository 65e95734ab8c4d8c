/*
 * Links to the page that starts the next Christmas, with different words for the owner and for the
 * others. Both get the same link, and it is up to that page to disable the controls.
 */
import { Link } from '@tanstack/react-router'
import { CalendarPlus } from 'lucide-react'
import { useIsOwner } from '~/app/planning/households/use-is-owner'
import { LinkRow } from '~/app/ui/page/link-row'
import { useIsChristmasOver } from './use-may-start-christmas'

/** Whoever may starts the next Christmas here; the others read whom to ask. */
export function NewChristmasCard({ activeYear }: { activeYear: number }) {
  const isOwner = useIsOwner()
  // The owner hook above has to run before this return, since React needs the same hooks in the
  // same order on each render.
  if (!useIsChristmasOver(activeYear)) return null
  return (
    <Link to="/new-christmas" className="link-row rounded-surface bg-primary-soft px-4">
      {isOwner ? (
        <LinkRow icon={<CalendarPlus />} title="Start a new Christmas">
          Roll your plan over to a new Christmas. This year's gifts move into your memories and your people
          carry across.
        </LinkRow>
      ) : (
        <LinkRow icon={<CalendarPlus />} title={`Christmas ${activeYear} is over`}>
          Ask the owner of this list to start the next one. Anything you add before then will move to it.
        </LinkRow>
      )}
    </Link>
  )
}
