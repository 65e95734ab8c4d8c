/*
 * Lets one section of an event be edited at a time, under a row of buttons that open them. All
 * sections share a single draft, so switching between them keeps what was typed, while saving
 * sends the draft along with the name of the open section. Next to the draft the panel remembers
 * which version of the event it was typed over, and it saves against that version, so a change
 * made elsewhere is noticed instead of overwritten.
 */
import { useId, useRef, useState } from 'react'
import { Button } from '~/app/ui/button'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { halfTypedField } from '~/app/ui/fields/half-typed'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Select } from '~/app/ui/fields/select'
import { EVENT_DAYS } from '../calendar/event-date'
import { describeEventFailure } from '../changing/one-row'
import { useOneChange } from '../changing/use-one-change'
import type { EventPriority, MyEventView } from '../records'
import { type EventEdit, type EventSection, editOf } from './event-edit'
import { nameIdOf } from './event-status'
import type { MyEventChanges } from './my-event-card'

interface MyEventEditPanelProps {
  event: MyEventView
  onSave: MyEventChanges['onEdit']
}

/**
 * The buttons appear in this order. The one for tickets is left out when they can't be edited.
 */
const sections: { section: EventSection; label: string }[] = [
  { section: 'name', label: 'Edit name' },
  { section: 'dates', label: 'Edit dates' },
  { section: 'priority', label: 'Priority' },
  { section: 'tickets', label: 'Edit tickets' },
]

const priorities: { value: EventPriority; label: string }[] = [
  { value: 'must_go', label: 'Must Go' },
  { value: 'would_love', label: 'Would Love' },
  { value: 'interested', label: 'Interested' },
]

/** One part of an event at a time. */
export function MyEventEditPanel({ event, onSave }: MyEventEditPanelProps) {
  // Null means that the form is closed.
  const [section, setSection] = useState<EventSection | null>(null)
  const [typed, setTyped] = useState(() => editOf(event))
  /** What is typed was typed over this. Where a change came too late, the next is made against what is there now. */
  const [seen, setSeen] = useState(event)
  const buttons = useRef<HTMLDivElement>(null)
  const form = useRef<HTMLFormElement>(null)
  const formId = useId()
  const change = useOneChange((error) =>
    describeEventFailure(error, "Couldn't update this event. Please try again.", { inForm: true }),
  )
  // Adjusts state during render; React then renders again at once, and since seen now equals event
  // it stops there. With the form closed, the draft starts afresh from the new event. After a
  // failure only seen moves on and the typed text stays, so a second attempt can succeed. While a
  // form is open without a failure nothing moves: the save still carries the old updatedAt, which
  // tells that the event has changed.
  if (seen !== event && (!section || change.failure)) {
    setSeen(event)
    if (!section) setTyped(editOf(event))
  }
  // The form holds a single price and number of people, so an event with several ticket lines
  // can't be edited through it. One without a line can.
  const canEditTickets = event.bookingStatus === 'unbooked' && event.ticketLineCount <= 1
  // Serves for opening, switching and closing, the last with null. The old failure goes first, so
  // that it doesn't show up under another section.
  const open = (next: EventSection | null) => {
    change.forgetFailure()
    // Everything else stays as it was typed. Half a date would come back as none.
    if (halfTypedField(form.current)) setTyped(editOf(event))
    // The form on the page is still the one being left at this point, which is why the check for a
    // half-typed field has to come before this.
    setSection(next)
  }
  // Used for Cancel. The redraw hasn't happened when the query runs, so the button of the open
  // section is still marked as expanded and can take the focus back. A successful save calls
  // open(null) directly and leaves the focus alone.
  const close = () => {
    open(null)
    buttons.current?.querySelector<HTMLElement>('[aria-expanded="true"]')?.focus()
  }
  return (
    <>
      <div ref={buttons} className="ticket-actions">
        {sections.map(
          (each) =>
            (each.section !== 'tickets' || canEditTickets) && (
              <Button
                key={each.section}
                variant="ghost"
                aria-describedby={nameIdOf(event)}
                aria-expanded={section === each.section}
                aria-controls={section === each.section ? formId : undefined}
                onClick={() => open(each.section)}
              >
                {each.label}
              </Button>
            ),
        )}
      </div>
      {section && (
        <Form
          ref={form}
          id={formId}
          className="ticket-form"
          onSubmit={(submit) =>
            change.submit(
              submit,
              () => onSave(seen, { section, ...typed }),
              () => open(null),
            )
          }
        >
          <SectionFields
            key={section}
            section={section}
            typed={typed}
            onType={(part) => setTyped({ ...typed, ...part })}
          />
          <div className="ticket-answers">
            <Button type="button" variant="outline" onClick={close}>
              Cancel
            </Button>
            <Button variant="secondary">Save changes</Button>
          </div>
          <FormProblem />
        </Form>
      )}
    </>
  )
}

interface SectionFieldsProps {
  section: EventSection
  typed: Omit<EventEdit, 'section'>
  /**
   * Takes only the fields that changed; the panel merges them into the draft.
   */
  onType: (part: Partial<EventEdit>) => void
}

/**
 * The panel keys this by section, so a switch mounts new fields and autoFocus lands in the first
 * of them.
 */
function SectionFields({ section, typed, onType }: SectionFieldsProps) {
  // Ties an input to the draft field of the same name, so a name given here must match one in
  // EventEdit.
  const text = (name: 'name' | 'date' | 'deadline' | 'release' | 'price' | 'people') => ({
    name,
    value: typed[name],
    onChange: ({ target }: { target: HTMLInputElement }) => onType({ [name]: target.value }),
  })
  switch (section) {
    // The same limit of 180 as in renameMyEventSeries, which counts after trimming.
    case 'name':
      return (
        <>
          <FormField label="Event name">
            <Input autoFocus maxLength={180} {...text('name')} />
          </FormField>
          <p className="text-support text-muted-foreground">
            Changing an annual event's name updates all years.
          </p>
        </>
      )
    // The max written after the spread replaces the one from EVENT_DAYS. With an event date of
    // '2031-05-09' the other two fields end on that day; without one they fall back to the general
    // limit. The order is checked again on saving.
    case 'dates':
      // The field itself offers only days on which the event can still be booked.
      return (
        <>
          <FormField label="Event date">
            <Input autoFocus type="date" {...EVENT_DAYS} {...text('date')} />
          </FormField>
          <div className="field-pair">
            <FormField label="Booking deadline">
              <Input type="date" {...EVENT_DAYS} max={typed.date || EVENT_DAYS.max} {...text('deadline')} />
            </FormField>
            <FormField label="Tickets released on">
              <Input type="date" {...EVENT_DAYS} max={typed.date || EVENT_DAYS.max} {...text('release')} />
            </FormField>
          </div>
        </>
      )
    // A select gives back a plain string. Finding it in the list turns it into an EventPriority
    // without a cast.
    case 'priority':
      return (
        <FormField label="How important is this event?">
          <Select
            autoFocus
            value={typed.priority}
            onChange={({ target }) =>
              onType({ priority: priorities.find(({ value }) => value === target.value)?.value })
            }
          >
            {priorities.map(({ value, label }) => (
              <option key={value} value={value}>
                {label}
              </option>
            ))}
          </Select>
        </FormField>
      )
    // The price may stay empty, which stands for unknown, but the number of people is required.
    case 'tickets':
      return (
        <>
          <p className="text-support text-muted-foreground">
            Available for unbooked events without recorded payments. Mixed ticket categories must be edited
            separately.
          </p>
          <div className="field-pair">
            <FormField label="Ticket price per person (£)">
              <MoneyInput autoFocus placeholder="Unknown" {...text('price')} />
            </FormField>
            <FormField label="Number attending">
              <Input required type="number" inputMode="numeric" min={1} max={10000} {...text('people')} />
            </FormField>
          </div>
        </>
      )
  }
}
