/*
 * Draws the form for a new gift or suggestion. It keeps no state of its own: recipient, entries
 * and the submit function come in through `gift`, and each change goes straight back there.
 */
import { Button } from '~/app/ui/button'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Select } from '~/app/ui/fields/select'
import { GiftEntryFields } from '../entries/gift-entry-fields'
import type { CollaborationRecipient } from '../gift-edits'
import { NoLongerYours } from '../no-longer-yours'
import type { NewGift } from './use-new-gift'

interface NewGiftFormProps {
  gift: NewGift
  /**
   * Decides whether a quantity is asked for and whether the button adds or suggests.
   */
  isEditor: boolean
  /**
   * When this turns false, what was typed stays in place, a notice appears and the button is
   * disabled.
   */
  mayAdd: boolean
  recipients: CollaborationRecipient[]
}

/**
 * The name `recipient` on the select is also the one that `useNewGift` gives to `refuse`, so
 * rename them together.
 */
export function NewGiftForm({ gift, isEditor, mayAdd, recipients }: NewGiftFormProps) {
  return (
    <Form onSubmit={gift.submit}>
      <FormField label="Recipient">
        <Select name="recipient" value={gift.roomId} onChange={({ target }) => gift.setRoomId(target.value)}>
          <option value="">Choose recipient</option>
          {recipients.map(({ roomId, displayName }) => (
            <option key={roomId} value={roomId}>
              {displayName}
            </option>
          ))}
        </Select>
      </FormField>
      <GiftEntryFields
        isNew
        hasQuantity={isEditor}
        entries={gift.entries}
        onEnter={(field, entry) => gift.setEntries((before) => ({ ...before, [field]: entry }))}
      />
      {!mayAdd && <NoLongerYours />}
      <FormProblem />
      <Button size="lg" disabled={recipients.length === 0 || !mayAdd} busy={gift.isSaving && 'Saving…'}>
        {isEditor ? 'Add gift' : 'Send suggestion'}
      </Button>
    </Form>
  )
}
