/*
 * A form for a tradition's name, timing and notes, which serves for adding as well as changing:
 * whether a `tradition` is given decides which of the two is saved. `useFormSaving` holds the
 * texts, the `traditions` object handed in does the writing, and `onClose` runs once that is
 * saved.
 */
import { useState } from 'react'
import { newId } from '~/app/core/new-id'
import { useFormSaving } from '~/app/planning/saving/use-form-saving'
import { Button } from '~/app/ui/button'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Textarea } from '~/app/ui/fields/textarea'
import type { Tradition } from '../records'
import type { TraditionTexts, useTraditions } from './use-traditions'

interface TraditionFormProps {
  /** The one to change, as it is stored now; without one the form adds a new one. */
  tradition?: Tradition
  /**
   * The very object the section works with, so a write started from one of its cards is noticed
   * here too.
   */
  traditions: ReturnType<typeof useTraditions>
  onClose: () => void
}

export function TraditionForm({ tradition, traditions, onClose }: TraditionFormProps) {
  // Made once for each mounted form and kept over its renders. Trying again after a failure
  // therefore adds the tradition under the same id, not under a second one.
  const [id] = useState(newId)
  // A timing or notes stored as null start as empty text, since the inputs need a string to be
  // controlled.
  const form = useFormSaving<TraditionTexts>({
    stored: {
      name: tradition?.name ?? '',
      timingNote: tradition?.timing_note ?? '',
      notes: tradition?.notes ?? '',
    },
    save: (texts) => (tradition ? traditions.update(tradition, texts) : traditions.add(id, texts)),
    onSaved: onClose,
  })
  // The props that tie an input to its entry. The field's name is both the input's `name` and the
  // key of its text, so the two cannot drift apart.
  const text = (field: keyof TraditionTexts) => ({
    name: field,
    value: form.entries[field],
    autoComplete: 'off',
    onChange: ({ target }: { target: { value: string } }) => form.enter(field, target.value),
  })
  // A running write of any tradition locks both buttons, not just this form's own. `form.isSaving`
  // only decides whether "Saving…" is shown.
  const isBusy = traditions.running !== null

  // `required` is satisfied by spaces alone, so the trimmed name is tested on submitting, and
  // again for the button.
  return (
    <Form
      problem={form.problem}
      className="tradition-form"
      onSubmit={() => form.entries.name.trim() && form.submit()}
    >
      <FormField label="Tradition name">
        <Input autoFocus required placeholder="Make their favourite cake" {...text('name')} />
      </FormField>
      <FormField label={<Optional>When</Optional>}>
        <Input placeholder="Night before" {...text('timingNote')} />
      </FormField>
      <FormField label={<Optional>Notes</Optional>}>
        <Textarea rows={3} placeholder="Anything useful to remember next time" {...text('notes')} />
      </FormField>
      <FormProblem />
      <div>
        <Button type="button" size="lg" variant="outline" disabled={isBusy} onClick={onClose}>
          Cancel
        </Button>
        <Button size="lg" busy={form.isSaving && 'Saving…'} disabled={isBusy || !form.entries.name.trim()}>
          {tradition ? 'Save changes' : 'Add tradition'}
        </Button>
      </div>
    </Form>
  )
}

const Optional = ({ children }: { children: string }) => (
  <>
    {children} <span>(optional)</span>
  </>
)
