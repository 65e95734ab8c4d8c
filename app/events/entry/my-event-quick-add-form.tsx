/*
 * Lets people type a new event and hands the checked entry to onSave. The fields live here as text
 * and are validated again on each render, so the estimated total and the entry to be saved come
 * from the same result. Messages stay hidden until the first attempt to save. After a save the
 * button is disabled until a field changes.
 */
import { type ChangeEvent, useState } from 'react'
import { Button } from '~/app/ui/button'
import { Card } from '~/app/ui/card'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { Form, FormProblem, refuse } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Textarea } from '~/app/ui/fields/textarea'
import { EVENT_DAYS } from '../calendar/event-date'
import { describeEventFailure } from '../changing/one-row'
import { useOneChange } from '../changing/use-one-change'
import { formatPence } from '../costs/pence'
import { EMPTY_EVENT_FORM, type EventForm, type MyEventEntry, validateMyEventEntry } from './event-entry'
import './my-event-quick-add-form.css'

interface MyEventQuickAddFormProps {
  /**
   * Read on the first render only. To start from other values the parent has to mount the form
   * anew, which the planner does with a key.
   */
  initialFields: Partial<EventForm>
  onSave: (entry: MyEventEntry) => Promise<void>
}

/** A name or a link is enough; the rest can follow. */
export function MyEventQuickAddForm({ initialFields, onSave }: MyEventQuickAddFormProps) {
  const [fields, setFields] = useState({ ...EMPTY_EVENT_FORM, ...initialFields })
  const [isSaved, setSaved] = useState(false)
  // Stays true after the first attempt, so from then on messages come and go as the fields are
  // typed in.
  const [tried, setTried] = useState(false)
  const saving = useOneChange((error) =>
    describeEventFailure(error, 'Save not confirmed. Check your list before retrying to avoid duplicates.', {
      inForm: true,
    }),
  )
  // The found errors are kept apart from those displayed, because saving must refuse a faulty form
  // even before any message has been shown.
  const { event, errors: found } = validateMyEventEntry(fields)
  const errors = tried ? found : {}

  const change = (part: Partial<EventForm>) => {
    // What is read as saved has to be what was saved.
    if (saving.isBusy) return
    setFields({ ...fields, ...part })
    // A changed form counts as a new entry, so the button works again and the words about the last
    // save disappear.
    setSaved(false)
  }
  // The props that connect one text field to the state under its own name. The yearly choice is
  // left out because it holds a boolean and reads checked instead of value.
  const text = (name: Exclude<keyof EventForm, 'repeatsEveryYear'>) => ({
    name,
    value: fields[name],
    onChange: ({ target }: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) =>
      change({ [name]: target.value }),
  })
  // Hands the first problem found, as field name and message, to refuse and stops there. Otherwise
  // it runs onSave, unless this very content is saved already; a submit that doesn't come from the
  // disabled button would get that far.
  const save = () => {
    setTried(true)
    const [wrong] = Object.entries(found)
    if (wrong) return refuse(...wrong)
    return (
      event &&
      !isSaved &&
      saving.run(
        () => onSave(event),
        () => setSaved(true),
      )
    )
  }

  // The name field takes 181 characters, one more than allowed, so that a long name meets the
  // message instead of being cut at 180 unnoticed. The attendee field appears once a price is
  // typed, as the count is ignored without one. The total needs a valid entry as a whole: with a
  // price of 12.50 for 3 people but neither name nor link it still reads 'Not calculated yet'.
  return (
    <Card className="quick-add">
      <Form aria-labelledby="add-an-event" onSubmit={save}>
        <header>
          <h2 id="add-an-event" className="font-display text-section">
            Add an event
          </h2>
          <p>Save a name or link now. You can add the other details later.</p>
        </header>
        <FormField label="Event name" error={errors.name}>
          <Input maxLength={181} placeholder="e.g. Christmas light trail" {...text('name')} />
        </FormField>
        <FormField
          label="Event or booking links"
          hint="Optional. Add one web link per line, up to 10."
          error={errors.linksText}
        >
          <Textarea
            rows={2}
            maxLength={21_000}
            placeholder="https://example.com/tickets"
            {...text('linksText')}
          />
        </FormField>
        <div className="field-pair">
          <FormField label="Event date" error={errors.eventDate}>
            <Input type="date" {...EVENT_DAYS} {...text('eventDate')} />
          </FormField>
          <FormField label="Book by (if known)" error={errors.bookingDeadlineDate}>
            <Input type="date" {...EVENT_DAYS} {...text('bookingDeadlineDate')} />
          </FormField>
        </div>
        <fieldset>
          <legend>Tickets</legend>
          <div className="field-pair">
            <FormField label="Price per person (£)" error={errors.ticketPrice}>
              <MoneyInput placeholder="Leave blank if unknown" {...text('ticketPrice')} />
            </FormField>
            {fields.ticketPrice.trim() && (
              <FormField label="Number attending" error={errors.attendeeCount}>
                <Input
                  type="number"
                  inputMode="numeric"
                  min={1}
                  max={10000}
                  step={1}
                  {...text('attendeeCount')}
                />
              </FormField>
            )}
          </div>
          <p className="estimated-total">
            Estimated ticket total
            <output>{formatPence(event?.totalTicketPence ?? null, 'Not calculated yet')}</output>
          </p>
        </fieldset>
        <Checkbox
          checked={fields.repeatsEveryYear}
          onChange={({ target }) => change({ repeatsEveryYear: target.checked })}
        >
          Remember this event every year
        </Checkbox>
        <FormProblem />
        <Button size="lg" disabled={isSaved} busy={saving.isBusy && 'Saving…'}>
          Save event
        </Button>
        <p role="status">{isSaved && 'Event saved.'}</p>
      </Form>
    </Card>
  )
}
