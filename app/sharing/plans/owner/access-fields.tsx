/*
 * Draws the controls for one person's access: a permission, the people included, who they are
 * themselves, and a yes to full access where the caller asks for one. It keeps no choice of its
 * own. The current choice comes in, and every edit goes out through onChange as a whole new
 * choice, mostly built by the helpers in access-choice. The invitation form and the editor for
 * existing collaborators share it and supply their own wording.
 */
import { TriangleAlert } from 'lucide-react'
import { type ReactNode, useId } from 'react'
import { tellApart } from '~/app/planning/people/person'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { Chip } from '~/app/ui/choices/chip'
import { FormField } from '~/app/ui/fields/form-field'
import { Select } from '~/app/ui/fields/select'
import { PLAN_PERMISSION_LABELS, type PlanPermission } from '../plan-address'
import { type AccessChoice, withLevel, withPersonToggled, withSecretToggled } from './access-choice'
import { markArchived } from './access-in-words'
import type { PlanSharePerson } from './plan-shares'

/**
 * The caller decides when the warning shows and has to hold back its own save button; these fields
 * only record the tick in isAcknowledged.
 */
interface AccessFieldsProps {
  choice: AccessChoice
  onChange: (choice: AccessChoice) => void
  people: PlanSharePerson[]
  /** Everybody who is kept from them already. */
  keptSecret?: PlanSharePerson[]
  /** How it is asked whether they are one of these people themselves. */
  themselves: { label: string; hint?: string; no: string; yes: (name: string) => string }
  /** Asks for a yes to full access, where that is needed. */
  warning: { text: ReactNode; yes: string } | null
}

/** What somebody may do in a plan, and whose gifts they see there. */
export function AccessFields({
  choice,
  onChange,
  people,
  keptSecret = [],
  themselves,
  warning,
}: AccessFieldsProps) {
  // Ties the fieldset to the paragraph that names it for screen readers.
  const groupId = useId()
  // Options for the single select: the included people, then anybody kept secret who isn't
  // included. The two filters are opposites, so nobody is listed twice. With mum included and dad
  // kept secret but left out, the options are mum, then dad.
  const whoTheyMayBe = [
    ...people.filter(({ id }) => choice.roomIds.includes(id)),
    ...keptSecret.filter(({ id }) => !choice.roomIds.includes(id)),
  ]
  // A select can hold one person, so it replaces blindRoomIds with one id or none. With two or
  // more kept secret it would drop the others on the first change, hence the checkboxes, which
  // toggle one id and leave the rest. Choosing another permission goes through withLevel, which
  // clears the tick, so a yes given earlier doesn't carry over to a new level.
  return (
    <>
      <FormField label="Permission">
        <Select
          value={choice.permissionLevel}
          onChange={({ target }) => onChange(withLevel(choice, target.value as PlanPermission))}
        >
          {Object.entries(PLAN_PERMISSION_LABELS).map(([level, label]) => (
            <option key={level} value={level}>
              {label}
            </option>
          ))}
        </Select>
      </FormField>
      <fieldset aria-labelledby={groupId} className="min-w-0">
        <p id={groupId} className="mb-2 text-small font-bold">
          People included
        </p>
        <div className="flex flex-wrap gap-2">
          {people.map((person) => (
            <Chip
              key={person.id}
              role="checkbox"
              chosen={choice.roomIds.includes(person.id)}
              onClick={() => onChange(withPersonToggled(choice, person.id))}
            >
              {tellApart(person)}
            </Chip>
          ))}
        </div>
      </fieldset>
      {keptSecret.length > 1 ? (
        // Each can be taken back alone.
        <fieldset className="grid min-w-0 justify-items-start">
          {keptSecret.map((person) => (
            <Checkbox
              key={person.id}
              checked={choice.blindRoomIds.includes(person.id)}
              onChange={() => onChange(withSecretToggled(choice, person.id))}
            >
              {markArchived(person, themselves.yes(person.name))}
            </Checkbox>
          ))}
        </fieldset>
      ) : (
        <FormField label={themselves.label} hint={themselves.hint}>
          <Select
            value={choice.blindRoomIds[0] ?? ''}
            onChange={({ target }) =>
              onChange({ ...choice, blindRoomIds: target.value ? [target.value] : [] })
            }
          >
            <option value="">{themselves.no}</option>
            {whoTheyMayBe.map((person) => (
              <option key={person.id} value={person.id}>
                {tellApart(person, markArchived(person, themselves.yes(person.name)))}
              </option>
            ))}
          </Select>
        </FormField>
      )}
      {warning && (
        <div className="full-access-warning">
          <TriangleAlert />
          <p>{warning.text}</p>
          <Checkbox
            checked={choice.isAcknowledged}
            onChange={({ target }) => onChange({ ...choice, isAcknowledged: target.checked })}
          >
            {warning.yes}
          </Checkbox>
        </div>
      )}
    </>
  )
}
