/*
 * Shows the account's private events in four tabs, with a form to add one and the actions on each
 * card. MyEventsPage lets the planner appear only once access is confirmed; EventsPlanner then
 * gets the events from useMyEvents and derives the open tab's list from them on each render.
 * Changes aren't written into that list: they go to the backend first, and reloadAt then notes the
 * place on the page and asks for everything anew. Tab, number of cards and form are state of the
 * planner and end with it.
 */
import { useSearch } from '@tanstack/react-router'
import { CalendarDays, House, Plus, RefreshCw, Ticket, TicketCheck, X } from 'lucide-react'
import { useRef, useState } from 'react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { BottomTabs } from '~/app/ui/page/bottom-tabs'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { useMyEventsAccess } from './access/use-my-events-access'
import { MyEventsCalendar } from './calendar/my-events-calendar'
import { saveEventEdit } from './card/event-edit'
import { MyEventCard, type MyEventChanges } from './card/my-event-card'
import { setMyEventBookingStatus } from './changing/booking-status'
import { prepareNextYearOccurrence, skipThisYearOccurrence } from './changing/yearly-events'
import type { MyEventEntry } from './entry/event-entry'
import { MyEventQuickAddForm } from './entry/my-event-quick-add-form'
import { quickSaveMyEvent } from './entry/quick-save'
import { type EventTab, inDateOrder, isOnTab } from './list/event-tabs'
import { useMyEvents } from './list/use-my-events'
import { usePlaceInList } from './list/use-place-in-list'
import { PaydayPlannerPanel } from './payday/payday-planner-panel'
import type { MyEventView } from './records'
import { MyEventRemindersControl } from './reminders/my-event-reminders-control'
import './my-events-page.css'

/** Days out, private to one account: what to book, what is booked, and when. */
export function MyEventsPage() {
  const { id } = useSignedInUser()
  const { access, checkAgain } = useMyEventsAccess()
  // The key makes a new planner for another account, so that no tab, count or open form is carried
  // over. Rendering it only here also means that useMyEvents doesn't read before access is
  // confirmed.
  if (access === 'enabled') return <EventsPlanner key={id} userId={id} />
  if (access === 'checking') {
    return (
      <p role="status" className="text-muted-foreground">
        Checking your private My Events access…
      </p>
    )
  }
  return (
    <>
      <BackToAccount />
      <PageTitle title="My Events" />
      {access === 'denied' ? (
        <p>My Events is not enabled for this account.</p>
      ) : (
        <div>
          <p role="alert">Couldn't verify access right now. Your private events have not been loaded.</p>
          <Button variant="outline" className="mt-4" onClick={checkAgain}>
            Retry access check
          </Button>
        </div>
      )}
    </>
  )
}

const BackToAccount = () => <PageBar back={<BackLink to="/settings">Back to Account</BackLink>} />

/**
 * The first entry also serves as the fallback for the heading. The const assertion keeps the tab
 * names literal, which lets them pass as EventTab.
 */
const tabs = [
  { tab: 'home', label: 'Home', heading: 'Your events', Icon: House },
  { tab: 'to-book', label: 'To Book', heading: 'Still to book', Icon: Ticket },
  { tab: 'booked', label: 'Booked', heading: 'Booked events', Icon: TicketCheck },
  { tab: 'calendar', label: 'Calendar', heading: 'Event calendar', Icon: CalendarDays },
] as const

function EventsPlanner({ userId }: { userId: string }) {
  const { url, title } = useSearch({ from: '/_authenticated/my-events' })
  const { events, isError, reload } = useMyEvents(userId)
  const [tab, setTab] = useState<EventTab>('home')
  const [count, setCount] = useState(EVENTS_AT_ONCE)
  // A link that is shared while the page is open opens the form again.
  const [form, setForm] = useState({ url, isOpen: url !== '' })
  // What was opened or closed counts only for the link it was done with. Closing the form for link
  // A stores A with false and it stays closed; when link B arrives, the stored url differs and the
  // form opens. Without a link it starts closed.
  const isAdding = form.url === url ? form.isOpen : url !== ''
  const list = useRef<HTMLElement>(null)
  // A failed read counts as loaded too, or the section would go on holding the height of the old
  // page.
  const place = usePlaceInList(list, !!events || isError)
  const { heading } = tabs.find((each) => each.tab === tab) ?? tabs[0]

  // The place has to be noted before the reload, while the cards and the height of the page are
  // still those that were acted on. Without an event only the height is kept and the focus is left
  // alone.
  const reloadAt = (event?: MyEventView) => {
    place.leaveAt(event?.id)
    reload()
  }
  // Here finally calls reloadAt without an argument, and a failure still reaches the form
  // afterwards.
  const saveEntry = async (entry: MyEventEntry) => {
    // Also without a confirmation: the list says whether the event was saved.
    await quickSaveMyEvent(entry).finally(reloadAt)
  }
  // The first three wait for their write before reloading. When the write fails, the reload is
  // skipped and the error goes back to the card.
  const changes: MyEventChanges = {
    onChangeBookingStatus: async (event, booked) => {
      await setMyEventBookingStatus({
        occurrenceId: event.id,
        ownerId: userId,
        previousStatus: event.bookingStatus === 'booked' ? 'booked' : 'unbooked',
        nextStatus: booked ? 'booked' : 'unbooked',
        expectedUpdatedAt: event.updatedAt,
      })
      reloadAt(event)
    },
    onAnnualAction: async (event, action) => {
      await (action === 'prepare' ? prepareNextYearOccurrence(event) : skipThisYearOccurrence(event))
      reloadAt(event)
    },
    onEdit: async (event, edit) => {
      await saveEventEdit(event, edit)
      reloadAt(event)
    },
    onFinancesChanged: reloadAt,
  }
  // Until the events are read this is an empty list, so the notice that there are none also has to
  // ask for events.
  const ofTab = inDateOrder(events ?? []).filter((event) => isOnTab(event, tab))
  const renderEvent = (event: MyEventView) => <MyEventCard key={event.id} event={event} {...changes} />

  return (
    <>
      <BackToAccount />
      <div className="events-head">
        <PageTitle eyebrow="Your private planner" title="My Events">
          Keep track of days out, tickets and what you need to book.
        </PageTitle>
        <Button
          variant={isAdding ? 'outline' : 'default'}
          aria-expanded={isAdding}
          onClick={() => setForm({ url, isOpen: !isAdding })}
        >
          {isAdding ? <X /> : <Plus />}
          {isAdding ? 'Close' : 'Add'}
        </Button>
      </div>
      {!isError && <MyEventRemindersControl ownerId={userId} events={events} />}
      {isAdding && (
        <MyEventQuickAddForm
          key={JSON.stringify([url, title])}
          initialFields={{ name: title, linksText: url }}
          onSave={saveEntry}
        />
      )}
      {events && tab === 'to-book' && <PaydayPlannerPanel events={events} onChanged={reloadAt} />}
      <section
        ref={list}
        aria-label={tab === 'calendar' ? 'Event calendar' : 'Saved events'}
        style={{ minHeight: place.height }}
      >
        <header className="section-header events-title">
          <h2 className="section-heading font-display text-section">{heading}</h2>
          <Button variant="ghost" size="icon" aria-label="Refresh events" onClick={() => reloadAt()}>
            <RefreshCw />
          </Button>
        </header>
        {isError && <FieldError>Your events couldn't be loaded. Please retry.</FieldError>}
        {!events && !isError && (
          <p role="status" className="events-loading">
            Loading events…
          </p>
        )}
        {events && tab === 'calendar' && <MyEventsCalendar events={ofTab} renderEvent={renderEvent} />}
        {events && tab !== 'calendar' && ofTab.length === 0 && <NoEvents hasOthers={events.length > 0} />}
        {tab !== 'calendar' && ofTab.length > 0 && (
          <div className="tickets">
            {ofTab.slice(0, count).map(renderEvent)}
            {ofTab.length > count && (
              <Button variant="outline" onClick={() => setCount(count + EVENTS_AT_ONCE)}>
                Show more events ({ofTab.length - count} remaining)
              </Button>
            )}
          </div>
        )}
      </section>
      <BottomTabs
        label="My Events navigation"
        tabs={tabs}
        isCurrent={(each) => each.tab === tab}
        onOpen={(each) => {
          setTab(each.tab)
          // Each tab starts again with its first 30 cards, at the top of the page. The form is
          // left as it is.
          setCount(EVENTS_AT_ONCE)
          window.scrollTo(0, 0)
        }}
      />
    </>
  )
}

/**
 * Of 70 events, 30 are shown with 40 remaining, then 60 with 10, and at 90 the button goes.
 */
const EVENTS_AT_ONCE = 30

/**
 * An empty tab and an empty account need different words: hasOthers tells that events exist under
 * another tab.
 */
const NoEvents = ({ hasOthers }: { hasOthers: boolean }) => (
  <EmptyState
    missing="gifts"
    eyebrow={<Ticket />}
    title={hasOthers ? 'No events in this section' : 'No events saved yet'}
  >
    <p>
      {hasOthers
        ? 'Your events will appear here when their booking status matches.'
        : 'Use Add to save an event name or booking link.'}
    </p>
  </EmptyState>
)
