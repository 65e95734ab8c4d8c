import { Link } from '@tanstack/react-router'
import { CalendarPlus } from 'lucide-react'
import { safeHttpUrl } from '~/app/core/navigation/safe-http-url'
import { cutText } from '~/app/core/text/cut-text'
import { useMyEventsAccess } from './use-my-events-access'

interface SaveAsEventLinkProps {
  link: string | null
  title: string
}

/** For a shared link that turns out to be a day out, where the account plans those. */
export function SaveAsEventLink({ link, title }: SaveAsEventLinkProps) {
  const { access } = useMyEventsAccess()
  const url = safeHttpUrl(link)
  if (!url || access !== 'enabled') return null
  return (
    <Link
      to="/my-events"
      search={{ url, title: cutText(title, 180) }}
      className="flex min-h-11 items-center gap-2 font-medium text-primary-deep text-small"
    >
      <CalendarPlus className="size-5" />
      Save this shared link as an event instead
    </Link>
  )
}
