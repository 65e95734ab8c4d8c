import { type FormEvent, useState } from 'react'
import { usePromptSuppression } from '~/app/auth/guest-progress/use-prompt-suppression'
import { conflictMessage } from '~/app/core/data-integrity/data-integrity'
import { SaveFooter } from '~/app/planning/forms/save-footer'
import type { Room } from '~/app/planning/records'
import { FieldError } from '~/app/ui/fields/field-error'
import { SaveConfidenceStatus } from '~/app/ui/notices/save-confidence-status'
import { Sheet, SheetContent, SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { BasicDetails } from './basic-details'
import { GiftPreferences } from './gift-preferences'
import { MoreDetails } from './more-details'
import { type PersonFormValues, personFormValues, validatePersonForm } from './person-form'
import { usePersonForm } from './use-person-form'

interface PersonFormSheetProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  /** The person to change; without one the sheet adds somebody. */
  room?: Room
  /** Writes the person. Where that fails or answers false, the sheet stays open with what was entered. */
  onSubmit: (values: PersonFormValues) => Promise<unknown>
}

export function PersonFormSheet({ open, onOpenChange, room, onSubmit }: PersonFormSheetProps) {
  usePromptSuppression(open)
  return (
    <Sheet open={open} onOpenChange={onOpenChange}>
      <SheetContent side="bottom">
        <SheetHeader>
          <SheetTitle>{room ? 'Edit person' : 'Add a person'}</SheetTitle>
          <SheetDescription>
            Save the details that help with gifts. Only their name is required.
          </SheetDescription>
        </SheetHeader>
        <PersonForm room={room} onSubmit={onSubmit} onClose={() => onOpenChange(false)} />
      </SheetContent>
    </Sheet>
  )
}

interface PersonFormProps extends Pick<PersonFormSheetProps, 'room' | 'onSubmit'> {
  onClose: () => void
}

function PersonForm({ room, onSubmit, onClose }: PersonFormProps) {
  const form = usePersonForm(room)
  const [message, setMessage] = useState<string | null>(null)
  const [saving, setSaving] = useState<'syncing' | 'failed' | null>(null)
  const isSaving = saving === 'syncing'

  async function save() {
    if (isSaving) return
    const problem = validatePersonForm(form.entries)
    const changedFirst = !problem && form.changedElsewhere
    setMessage(changedFirst ? conflictMessage : problem)
    if (changedFirst) form.keepTyped()
    if (problem || changedFirst) return
    setSaving('syncing')
    try {
      if ((await onSubmit(personFormValues(form.entries, room))) === false) return setSaving('failed')
      onClose()
    } catch (error) {
      console.warn('Person save failed', error instanceof Error ? error.message : error)
      setSaving('failed')
    }
  }

  function submit(event: FormEvent) {
    event.preventDefault()
    void save()
  }

  return (
    <form onSubmit={submit}>
      <BasicDetails form={form} isNew={!room} onProblem={setMessage} />
      <GiftPreferences form={form} />
      <MoreDetails form={form} isNew={!room} />
      <p className="text-support text-muted-foreground">
        Keep children's details minimal and avoid health or medical information. See our Privacy Policy for
        how recipient details are used.
      </p>
      <SaveFooter
        label={room ? 'Save changes' : 'Add person'}
        busy={isSaving && 'Syncing…'}
        disabled={!form.entries.name.trim()}
        onCancel={onClose}
      >
        {message && <FieldError className="mt-0">{message}</FieldError>}
        <SaveConfidenceStatus
          state={saving}
          detail={
            saving === 'failed'
              ? 'The person was not saved. Your entries are still here, so you can retry without re-entering them.'
              : undefined
          }
          onRetry={save}
        />
      </SaveFooter>
    </form>
  )
}
