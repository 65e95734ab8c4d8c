import { Link, Navigate, useNavigate } from '@tanstack/react-router'
import { CalendarDays, Gift } from 'lucide-react'
import { useEffect, useRef, useState } from 'react'
import { useMyEventsAccess } from '~/app/events/access/use-my-events-access'
import { Button } from '~/app/ui/button'
import { Dialog, DialogContent, DialogDescription, DialogHeader, DialogTitle } from '~/app/ui/overlays/dialog'
import { LinkRow } from '~/app/ui/page/link-row'
import { PageTitle } from '~/app/ui/page/page-title'
import { type SharedIn, sharedGiftOf } from './shared-gift'

interface ShareChoicePageProps {
  shared: SharedIn
}

/** Where a shared link arrives. Only accounts that plan events are asked what it is. */
export function ShareChoicePage({ shared }: ShareChoicePageProps) {
  const { access } = useMyEventsAccess()
  if (access === 'checking') return <p role="status">Checking how to save your link…</p>
  if (access === 'enabled') return <GiftOrEvent shared={shared} />
  return (
    <>
      <p role="status">Opening gift capture…</p>
      <Navigate to="/quick-capture" search={sharedGiftOf(shared)} replace />
    </>
  )
}

function GiftOrEvent({ shared }: ShareChoicePageProps) {
  const gift = sharedGiftOf(shared)
  const [open, setOpen] = useState(true)
  const navigate = useNavigate()
  const first = useRef<HTMLAnchorElement>(null)
  useEffect(() => {
    if (open) return
    // The dialog first leaves its own entry in the history: Back doesn't lead to this question again.
    const timer = setTimeout(() => navigate({ to: '/all-plans', replace: true }))
    return () => clearTimeout(timer)
  }, [open, navigate])

  return (
    <>
      <PageTitle title="Shared link received" />
      <Dialog open={open} onOpenChange={setOpen}>
        <DialogContent
          onOpenAutoFocus={(event) => {
            // Left alone, the dialog starts at "Not now", since it skips links.
            event.preventDefault()
            first.current?.focus()
          }}
        >
          <DialogHeader>
            <DialogTitle>Gift or Event?</DialogTitle>
            <DialogDescription>Where would you like to save this link?</DialogDescription>
          </DialogHeader>
          <fieldset aria-label="Choose where to save your link" className="link-rows">
            <Link ref={first} to="/quick-capture" search={gift} className="link-row">
              <LinkRow icon={<Gift />} title="Gift">
                Save a present or gift idea
              </LinkRow>
            </Link>
            <Link to="/my-events" search={{ url: gift.url ?? '', title: gift.title }} className="link-row">
              <LinkRow icon={<CalendarDays />} title="Event">
                Plan tickets, days out or bookings
              </LinkRow>
            </Link>
          </fieldset>
          {!gift.url && (
            <p role="status" className="helper-line">
              No complete link was found. You can still add the details yourself.
            </p>
          )}
          <Button variant="outline" onClick={() => setOpen(false)}>
            Not now
          </Button>
        </DialogContent>
      </Dialog>
    </>
  )
}
