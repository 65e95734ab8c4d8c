/*
 * Renders the name, birthday and usual budget of a person, all held by the form that is passed in.
 * Typed text goes back through that form, and the import from contacts fills the same name entry
 * as the keyboard does. The import keeps only its own state, whether it is available and whether
 * it is open, and reports failures upwards through onProblem.
 */
import { BookUser } from 'lucide-react'
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { Chip } from '~/app/ui/choices/chip'
import { FieldGroup } from '~/app/ui/fields/field-group'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { addSlashes, isLeapDay } from './birthday-input'
import { canPickContact, pickContactName } from './contact-picker'
import type { PersonForm } from './use-person-form'

interface BasicDetailsProps {
  form: PersonForm
  isNew: boolean
  onProblem: (message: string | null) => void
}

export function BasicDetails({ form, isNew, onProblem }: BasicDetailsProps) {
  // The name and the budget take their props from text(). The birthday is wired by hand, because
  // addSlashes has to change what was typed before it is entered: "140" becomes "14/0".
  const { entries, enter, text } = form
  // The choice for non-leap years appears once the birthday reads as 29 February, with a year or
  // without: "29/02" and "29/02/2024" both show it. The import is offered only for a new person.
  return (
    <section aria-label="Basic details" className="grid gap-4">
      <FormField label="Name" required>
        <Input placeholder="Name or nickname" autoComplete="off" {...text('name')} />
      </FormField>
      {isNew && <ContactImport onName={(name) => enter('name', name)} onProblem={onProblem} />}
      <FormField
        label="Date of birth (optional)"
        hint="UK format. You can enter DD/MM if you don't know the year."
      >
        <Input
          inputMode="numeric"
          autoComplete="bday"
          placeholder="DD/MM/YYYY"
          maxLength={10}
          name="birthday"
          value={entries.birthday}
          onChange={(event) => enter('birthday', addSlashes(event.target.value))}
        />
      </FormField>
      {isLeapDay(entries.birthday) && (
        <FieldGroup name="birthday_non_leap_observance" label="In non-leap years, celebrate on">
          <div className="grid grid-cols-2 gap-2">
            {observances.map(({ value, label }) => (
              <Chip
                key={value}
                chosen={entries.birthday_non_leap_observance === value}
                onClick={() => enter('birthday_non_leap_observance', value)}
              >
                {label}
              </Chip>
            ))}
          </div>
        </FieldGroup>
      )}
      <FormField
        label="Typical gift budget (£) (optional)"
        hint="A starting point only. Christmas and birthday budgets can be changed separately."
      >
        <MoneyInput placeholder="e.g. 30" {...text('budget')} />
      </FormField>
    </section>
  )
}

/**
 * The values are what the form stores, the labels only what is shown. "as const" keeps them as the
 * literals 'feb28' and 'mar1' instead of any string.
 */
const observances = [
  { value: 'feb28', label: '28 February' },
  { value: 'mar1', label: '1 March' },
] as const

interface ContactImportProps {
  onName: (name: string) => void
  onProblem: (message: string | null) => void
}

function ContactImport({ onName, onProblem }: ContactImportProps) {
  // The function itself is passed, so React calls it once at mounting and keeps the answer for as
  // long as the button is there.
  const [isAvailable] = useState(canPickContact)
  const [isOpen, setOpen] = useState(false)
  if (!isAvailable) return null

  async function pick() {
    // Takes away the message of an earlier attempt before the next one starts.
    onProblem(null)
    setOpen(true)
    try {
      const name = await pickContactName()
      // No pick, a cancelled one and a contact without a name all come back as undefined; the name
      // already typed then stays.
      if (name) onName(name)
    } catch {
      onProblem("That contact couldn't be imported. You can still enter the name manually.")
    }
    // Reached after a failure too, since the catch doesn't rethrow. Otherwise the button would
    // stay busy.
    setOpen(false)
  }

  return (
    <Button type="button" variant="outline" busy={isOpen && 'Opening contacts…'} onClick={pick}>
      <BookUser />
      Import name from contacts
    </Button>
  )
}
