/*
 * Shows one sheet for both adding and editing a person, told apart by whether a room is passed.
 * The outer component handles opening, the title and the first focus; the inner one creates the
 * form state and shares it with the three groups of fields and the footer. Submitting goes through
 * that form state to the caller's onSubmit, and the sheet is closed by the callback given to
 * usePersonForm.
 */
import { useRef } from 'react'
import { usePromptSuppression } from '~/app/auth/guest-progress/use-prompt-suppression'
import { SaveFooter } from '~/app/planning/forms/save-footer'
import type { Room } from '~/app/planning/records'
import type { SaveResult } from '~/app/planning/saving/save-result'
import { SaveState } from '~/app/planning/saving/save-state'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { Sheet, SheetContent, SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { startInField } from '~/app/ui/overlays/start-in-field'
import { BasicDetails } from './basic-details'
import { GiftPreferences } from './gift-preferences'
import { MoreDetails } from './more-details'
import type { PersonFormValues } from './person-form'
import { usePersonForm } from './use-person-form'

interface PersonFormSheetProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  /** The person to change; without one the sheet adds somebody. */
  room?: Room
  /** The field to start in, where somebody came for that one. */
  startIn?: 'budget'
  /** Writes the person. Where that fails, the sheet stays open with what was entered. */
  onSubmit: (values: PersonFormValues) => Promise<SaveResult<unknown>>
}

export function PersonFormSheet({ open, onOpenChange, room, startIn, onSubmit }: PersonFormSheetProps) {
  usePromptSuppression(open)
  // startIn becomes a selector for the input of that name, such as [name="budget"]. Without it,
  // undefined is passed on and no field is singled out. The name therefore has to match the one on
  // the input.
  return (
    <Sheet open={open} onOpenChange={onOpenChange}>
      <SheetContent side="bottom" onOpenAutoFocus={startInField(startIn && `[name="${startIn}"]`)}>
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

/**
 * Takes the types of room and onSubmit from the sheet's props, so the two can't drift apart.
 */
interface PersonFormProps extends Pick<PersonFormSheetProps, 'room' | 'onSubmit'> {
  onClose: () => void
}

function PersonForm({ room, onSubmit, onClose }: PersonFormProps) {
  // React sets this back to null when the form unmounts. The callback below reads it at the moment
  // it is called, so a save that finishes late doesn't close a sheet that has since been opened
  // for somebody else.
  const element = useRef<HTMLFormElement>(null)
  // It may have been left while it was saving: the next person is perhaps being typed by then.
  const form = usePersonForm(room, onSubmit, () => element.current && onClose())
  const { problem, isSaving } = form

  // BasicDetails reports a problem as plain text or null, while the form keeps an object with a
  // message, so onProblem translates and null clears it. The same room check decides the title,
  // the button label and isNew. Saving stays disabled while the name is empty or only spaces.
  return (
    <Form ref={element} problem={problem} onSubmit={form.submit}>
      <BasicDetails
        form={form}
        isNew={!room}
        onProblem={(message) => form.setProblem(message === null ? null : { message })}
      />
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
        <FormProblem />
        <SaveState
          form={form}
          notSaved="The person was not saved. Your entries are still here, so you can retry without re-entering them."
        />
      </SaveFooter>
    </Form>
  )
}
