/*
 * Draws the name and budget inputs for the first person on a list; the values live with the
 * parent, which gets a full new set of entries on each change.
 */
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'

export interface FirstPersonEntries {
  name: string
  /**
   * Kept as typed and turned into a number only on checking and saving. Left empty it becomes 0,
   * which firstPersonProblem accepts.
   */
  budget: string
}

interface FirstPersonFieldsProps {
  entries: FirstPersonEntries
  /**
   * Gets both fields, the untouched one copied from the current entries, so the parent can replace
   * its state outright.
   */
  onChange: (entries: FirstPersonEntries) => void
  disabled: boolean
}

/** All it takes to start a list. */
export function FirstPersonFields({ entries, onChange, disabled }: FirstPersonFieldsProps) {
  return (
    <>
      <FormField label="Name">
        <Input
          name="name"
          placeholder="e.g. Mum"
          autoComplete="off"
          maxLength={140}
          required
          disabled={disabled}
          value={entries.name}
          onChange={(event) => onChange({ ...entries, name: event.target.value })}
        />
      </FormField>
      <FormField
        label={
          <>
            Typical budget (£) <span className="font-normal text-muted-foreground">optional</span>
          </>
        }
      >
        <MoneyInput
          name="budget"
          placeholder="e.g. 50"
          disabled={disabled}
          value={entries.budget}
          onChange={(event) => onChange({ ...entries, budget: event.target.value })}
        />
      </FormField>
    </>
  )
}
