/*
 * Puts the events page together: the form for adding, the reminders, the payday panel and the
 * events of the chosen tab. Events come from one hook and are sorted and filtered here for
 * whichever tab is open. Changes made on a card go out through the functions in changes, and
 * afterwards the list is read again, whether they worked or not. The address can carry a shared
 * link, which fills and opens the form and is removed after a confirmed save.
 */
import { useRouter, useSearch } from '@tanstack/react-router'
import { CalendarDays, House, Plus, RefreshCw, Ticket, TicketCheck, X } from 'lucide-react'
import { useRef, useState } from 'react'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { usePagePanel } from '~/app/ui/overlays/use-page-panel'
import { BottomTabs } from '~/app/ui/page/bottom-tabs'
import { PageTitle } from '~/app/ui/page/page-title'
import { shownLater } from '~/app/ui/shown-later'
import { saveEventEdit } from './card/event-edit'
import { MyEventCard, type MyEventChanges } from './card/my-event-card'
import { setMyEventBookingStatus } from './changing/booking-status'
import { prepareNextYearOccurrence, skipThisYearOccurrence } from './changing/yearly-events'
import type { MyEventEntry } from './entry/event-entry'
import { quickSaveMyEvent } from './entry/quick-save'
import { type EventTab, inDateOrder, isOnTab } from './list/event-tabs'
import { useMyEvents } from './list/use-my-events'
import { usePlaceInList } from './list/use-place-in-list'
import type { MyEventView } from './records'
import { MyEventRemindersControl } from './reminders/my-event-reminders-control'
import './events-planner.css'

/**
 * This form, the payday panel and the calendar are imported dynamically, apart from the code of
 * the page itself.
 */
const MyEventQuickAddForm = shownLater(
  async () => (await import('./entry/my-event-quick-add-form')).MyEventQuickAddForm,
)

const PaydayPlannerPanel = shownLater(
  async () => (await import('./payday/payday-planner-panel')).PaydayPlannerPanel,
)

const MyEventsCalendar = shownLater(
  async () => (await import('./calendar/my-events-calendar')).MyEventsCalendar,
)

/**
 * The literal types from 'as const' let the tab of an entry be passed to setTab.
 */
const tabs = [
  { tab: 'home', label: 'Home', heading: 'Your events', Icon: House },
  { tab: 'to-book', label: 'To Book', heading: 'Still to book', Icon: Ticket },
  { tab: 'booked', label: 'Booked', heading: 'Booked events', Icon: TicketCheck },
  { tab: 'calendar', label: 'Calendar', heading: 'Event calendar', Icon: CalendarDays },
] as const

/** What is planned, in four parts, and the way to add to it. */
export function EventsPlanner({ userId }: { userId: string }) {
  const address = useSearch({ from: '/_authenticated/my-events' })
  const router = useRouter()
  const { events, isError, isFetching, reload } = useMyEvents(userId)
  const [tab, setTab] = useState<EventTab>('home')
  const [count, setCount] = useState(EVENTS_AT_ONCE)
  // Holds the address it was made for, so a new one is noticed during rendering and React renders
  // again at once. An address with neither link nor title is merely noted: the fields and the open
  // state stay. That happens after a shared link is saved, and because the initial fields and so
  // the key are unchanged, the form stays mounted with its 'Event saved.'
  const [form, setForm] = useState(() => formFor(address))
  // A link that is shared while the page is open opens the form again.
  if (form.address !== address)
    setForm(address.url || address.title ? formFor(address) : { ...form, address })
  // A link that was shared goes out of the address once it is saved, which an entry for the form would prevent.
  usePagePanel(form.isOpen && !address.url, () => setForm({ ...form, isOpen: false }))
  const list = useRef<HTMLElement>(null)
  const place = usePlaceInList(list, !isFetching)
  // The fallback is for the type, as find may return undefined.
  const { heading } = tabs.find((each) => each.tab === tab) ?? tabs[0]

  // Notes the place before reading again, while the old list is still on the page. Without an
  // event there is no card to go back to, as after a new entry: finally passes no argument.
  const reloadAt = (event?: MyEventView) => {
    place.leaveAt(event?.id)
    reload()
  }
  // finally hands a failure on, so the form hears of it and the steps below are skipped. The
  // shared link then stays in the address.
  const saveEntry = async (entry: MyEventEntry) => {
    // Also without a confirmation: the list says whether the event was saved.
    await quickSaveMyEvent(entry).finally(reloadAt)
    // A page that is opened again must not offer the same link once more. Who has left meanwhile stays where they are.
    if (address.url && router.latestLocation.pathname === '/my-events') {
      const search = { url: '', title: '' }
      // Replacing the history entry means that Back doesn't lead to the shared link, and the
      // scroll position is left alone.
      void router.navigate({ to: '/my-events', search, replace: true, resetScroll: false })
    }
  }
  // Each reads the events again also after a failure: perhaps only the answer got lost.
  const changes: MyEventChanges = {
    // Sends the status and the time of the last update as this page knew them, next to the wanted
    // status. Anything but 'booked' goes out as 'unbooked'.
    onChangeBookingStatus: (event, booked) =>
      setMyEventBookingStatus({
        occurrenceId: event.id,
        ownerId: userId,
        previousStatus: event.bookingStatus === 'booked' ? 'booked' : 'unbooked',
        nextStatus: booked ? 'booked' : 'unbooked',
        expectedUpdatedAt: event.updatedAt,
      }).finally(() => reloadAt(event)),
    // Whatever isn't 'prepare' skips this year.
    onAnnualAction: (event, action) =>
      (action === 'prepare' ? prepareNextYearOccurrence(event) : skipThisYearOccurrence(event)).finally(() =>
        reloadAt(event),
      ),
    onEdit: (event, edit) => saveEventEdit(event, edit).finally(() => reloadAt(event)),
    onFinancesChanged: reloadAt,
  }
  // Until the first answer events is undefined and the list empty. The parts below therefore test
  // events itself before they say that there are none.
  const ofTab = inDateOrder(events ?? []).filter((event) => isOnTab(event, tab))
  // Shared by the list and the calendar, so a card has the same actions in both.
  const renderEvent = (event: MyEventView) => <MyEventCard key={event.id} event={event} {...changes} />

  // Events and an error can stand together: when a later read fails, the old events remain under
  // the message. The reminders are already there while loading and are absent only if there are no
  // events to show because of an error.
  return (
    <>
      <div className="events-head">
        <PageTitle eyebrow="Your private planner" title="My Events">
          Keep track of days out, tickets and what you need to book.
        </PageTitle>
        <Button
          variant={form.isOpen ? 'outline' : 'default'}
          aria-expanded={form.isOpen}
          onClick={() => setForm({ ...formFor(address), isOpen: !form.isOpen })}
        >
          {form.isOpen ? <X /> : <Plus />}
          {form.isOpen ? 'Close' : 'Add'}
        </Button>
      </div>
      {(events || !isError) && <MyEventRemindersControl ownerId={userId} events={events} />}
      {form.isOpen && (
        <MyEventQuickAddForm
          key={JSON.stringify(form.initialFields)}
          initialFields={form.initialFields}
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
        {isError && (
          <FieldError>
            {events
              ? "Your events couldn't be read again. They are shown as they were; we keep trying."
              : "Your events couldn't be loaded. Please retry."}
          </FieldError>
        )}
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
          // Another tab starts with the first 30 again, however far the last one was unfolded.
          setCount(EVENTS_AT_ONCE)
          // An open form stays above, with what is typed there.
          if (form.isOpen) list.current?.scrollIntoView()
          else window.scrollTo(0, 0)
        }}
      />
    </>
  )
}

/**
 * Used only while rendering, when the module has long been evaluated, so it may stand below the
 * component. Of 70 events 30 are shown and the button says 40 remaining; one press shows 60.
 */
const EVENTS_AT_ONCE = 30

/**
 * Only a link opens the form by itself. A title alone fills in the name, which is there once
 * somebody presses Add.
 */
const formFor = (address: { url: string; title: string }) => ({
  address,
  initialFields: { name: address.title, linksText: address.url },
  isOpen: address.url !== '',
})

/**
 * Tells an empty tab from an empty planner, where the hint is how to add the first event.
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
