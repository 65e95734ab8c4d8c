/*
 * Lets the signed-in account turn this phone's reminders on or off, choose their kinds and set how
 * many days ahead they come. The state and the saving live in one hook, and the panel passes it
 * complete policies or single birthday timings. Return and birthday timings share one small form,
 * which holds what is typed until it is saved and sends its refusals to the same status line as
 * the hook's messages. A failure of the birthday plans alone costs only their section, while a
 * failure of the reminders replaces the whole panel.
 */
import { Bell, BellOff, Check } from 'lucide-react'
import { type FormEvent, useId, useState } from 'react'
import { keepTyped, mergeEntries, overwriting, type Typed, typeEntry } from '~/app/planning/forms/entries'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { Input } from '~/app/ui/fields/input'
import { PlanningLoadError } from '~/app/ui/notices/planning-load-error'
import { PageNotice } from '~/app/ui/page/page-notice'
import { Section } from '~/app/ui/page/section'
import { SettingRows, SettingSwitch } from '~/app/ui/page/setting-row'
import { StateCard } from '~/app/ui/page/state-card'
import { useOnce } from '~/app/ui/use-once'
import { MAX_LEAD_DAYS } from './reminder-policy'
import { useDeviceReminders } from './use-device-reminders'
import './device-reminder-panel.css'

/**
 * Each field is a key of the policy, and the constant assertion keeps those keys exact enough to
 * index it. The name is used only in the message after a switch.
 */
const kinds = [
  {
    field: 'giftReminders',
    title: 'Gift reminders',
    detail: 'Only dates you deliberately save on gifts',
    name: 'Gift',
  },
  {
    field: 'birthdayReminders',
    title: 'Birthday planning',
    detail: "Uses each Birthday plan's saved lead time",
    name: 'Birthday',
  },
  {
    field: 'returnReminders',
    title: 'Return deadlines',
    detail: 'Only while a saved return still needs sending back',
    name: 'Return',
  },
] as const

/** What this phone reminds of, for as long as this account is signed in on it. */
export function DeviceReminderPanel() {
  const reminders = useDeviceReminders()
  const { isOn, policy, birthdays, isLoading, isBusy, status, setStatus, saveReminderChoices } = reminders
  // The main button and the timing forms wait for loading and for running changes; the kind
  // switches wait for loading only.
  const isDisabled = isBusy || isLoading
  if (reminders.hasFailed)
    return <PlanningLoadError title="Phone reminders couldn't load" onRetry={reminders.retry} />
  // A switch sends the whole policy with one field reversed, and words its message from the value
  // before the change: gift reminders that were on are sent as false and reported as turned off. A
  // birthday plan without a saved lead time shows 42 days.
  return (
    <>
      <StateCard
        icon={isOn ? <Bell /> : <BellOff />}
        title="Gift-planning reminders on this phone"
        isOn={isOn}
      >
        <p>
          Choose whether this signed-in account may show reminders on this Android device. Permission is
          requested only when you press Enable reminders, and scheduled reminders are cleared when you sign
          out or switch accounts.
        </p>
        <Button
          variant={isOn ? 'outline' : 'default'}
          className="mt-3 w-full sm:w-auto"
          busy={isBusy && 'Updating…'}
          disabled={isDisabled}
          onClick={reminders.toggleDeviceReminders}
        >
          {isOn ? 'Turn off reminders on this phone' : 'Enable reminders on this phone'}
        </Button>
        <p className="reminders-state">
          {isOn && <Check />}
          {isOn ? 'Enabled for this account on this device' : 'Off for this account on this device'}
        </p>
      </StateCard>

      <Section title="Choose what this phone reminds you about">
        <p className="reminders-detail">
          These choices are saved for this signed-in account on this Android device. Changing them does not
          open the notification permission prompt.
        </p>
        <SettingRows>
          {kinds.map(({ field, name, ...texts }) => (
            <SettingSwitch
              key={field}
              {...texts}
              isOn={policy[field]}
              disabled={isLoading}
              onToggle={() =>
                saveReminderChoices(
                  { ...policy, [field]: !policy[field] },
                  `${name} reminders turned ${policy[field] ? 'off' : 'on'}.`,
                )
              }
            />
          ))}
        </SettingRows>
        <LeadDaysForm
          label="Return reminder timing"
          help="How many days before a saved return deadline this phone should remind you."
          action="Save return timing"
          days={policy.returnLeadDays}
          disabled={isDisabled}
          kind="Return"
          onRefuse={setStatus}
          onSave={(returnLeadDays) =>
            saveReminderChoices({ ...policy, returnLeadDays }, 'Return reminder timing saved.')
          }
        />
      </Section>

      {reminders.havePlansFailed ? (
        <FieldError>
          Birthday reminder timing couldn't load just now. Gift and return reminder choices are still
          available above.
        </FieldError>
      ) : (
        birthdays.length > 0 && (
          <Section title="Birthday reminder timing">
            <p className="reminders-detail">
              Set this separately for each current Birthday plan. It is used only when Birthday reminders are
              enabled on this phone.
            </p>
            <SettingRows>
              {birthdays.map((birthday) => (
                <LeadDaysForm
                  key={birthday.plan.id}
                  label={birthday.person.name}
                  help={`Days before Birthday ${birthday.plan.year}`}
                  action={`Save ${birthday.person.name}'s timing`}
                  days={birthday.plan.reminder_lead_days ?? 42}
                  disabled={isDisabled}
                  kind="Birthday"
                  onRefuse={setStatus}
                  onSave={(days) => reminders.saveBirthdayReminderLead(birthday, days)}
                />
              ))}
            </SettingRows>
          </Section>
        )
      )}
      <PageNotice role="status">{status}</PageNotice>
    </>
  )
}

interface LeadDaysFormProps {
  label: string
  help: string
  action: string
  /** As they are saved. */
  days: number
  disabled: boolean
  /**
   * Opens the message when a number is refused, so that the shared status line tells which timing
   * was meant.
   */
  kind: 'Return' | 'Birthday'
  /**
   * Also receives the warning that the saved value has changed, not only complaints about the
   * number.
   */
  onRefuse: (reason: string) => void
  /** Answers whether it is saved. */
  onSave: (days: number) => Promise<boolean>
}

function LeadDaysForm(props: LeadDaysFormProps) {
  const { label, help, action, days: saved, disabled, kind, onRefuse, onSave } = props
  // Several of these forms stand on the page at once, so each needs its own id to tie label and
  // help text to the right field.
  const id = useId()
  // Kept as text, because it is merged with what the field holds, and that is text until it is
  // submitted.
  const stored = { days: String(saved) }
  // Empty while nobody has typed, so that the field follows the saved value.
  const [typed, setTyped] = useState<Typed<typeof stored>>({})
  const { entries, changedElsewhere } = mergeEntries(stored, typed)
  const [isSaving, once] = useOnce()
  const save = async (event: FormEvent<HTMLFormElement>) => {
    // Otherwise the browser would submit the form itself and load the page anew.
    event.preventDefault()
    // Looked up before anything is awaited, because React sets currentTarget only while the event
    // is being handled.
    const field = event.currentTarget.querySelector('input')
    // The form turns off the browser's own validation, so the check below is what enforces the
    // limits. For example 3.5 is not whole and -1 is too low, while MAX_LEAD_DAYS itself is
    // accepted.
    const days = Number(entries.days)
    // Half a number reads as nothing, and would be saved as 0.
    if (field?.validity.badInput || !Number.isInteger(days) || days < 0 || days > MAX_LEAD_DAYS)
      return onRefuse(`${kind} reminder timing must be a whole number from 0 to ${MAX_LEAD_DAYS}.`)
    // Comes after the number check, so an unusable entry is refused before any question of
    // overwriting. This press saves nothing: the entry is kept against the present saved value and
    // the reason is shown.
    if (changedElsewhere.length > 0) {
      setTyped(keepTyped(typed, stored, 'days'))
      return onRefuse(overwriting('days', stored))
    }
    // Typed text is dropped only once it is saved. After a failure it stays in the field for
    // another try.
    if (await once(() => onSave(days))) setTyped({})
  }
  // While this form is saving, its field is read-only instead of disabled, so it does not lose
  // focus. The other forms' fields are disabled whenever the panel is busy.
  return (
    <form className="lead-days" noValidate onSubmit={save}>
      <div>
        <label htmlFor={id}>{label}</label>
        <span id={`${id}-help`}>{help}</span>
      </div>
      <div className="days-field">
        <Input
          id={id}
          type="number"
          inputMode="numeric"
          min={0}
          max={MAX_LEAD_DAYS}
          step={1}
          aria-describedby={`${id}-help`}
          value={entries.days}
          disabled={disabled && !isSaving}
          readOnly={isSaving}
          onChange={({ target }) => setTyped(typeEntry(typed, stored, 'days', target.value))}
        />
        <span data-after={entries.days}>days before</span>
      </div>
      <Button type="submit" variant="secondary" disabled={disabled} busy={isSaving && 'Saving…'}>
        {action}
      </Button>
    </form>
  )
}
