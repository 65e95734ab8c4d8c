import { type FormEvent, useRef, useState } from 'react'
import { toast } from 'sonner'
import { newId } from '~/app/core/new-id'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { Button } from '~/app/ui/button'
import { FormField } from '~/app/ui/fields/form-field'
import { Select } from '~/app/ui/fields/select'
import { areSound, giftDetails, noEntries, sayProblem } from '../entries/gift-entries'
import { GiftEntryFields } from '../entries/gift-entry-fields'
import { showSharedGift } from '../gift/show-shared-gift'
import { addSharedPlanGift, type CollaborationRecipient, submitPlanGiftSuggestion } from '../gift-edits'
import { sayNotRefreshed } from '../say-not-refreshed'
import { chooseExistingSharedGift } from './choose-existing'
import type { CollaborationToolsSectionProps } from './collaboration-tools-section'

interface NewGiftFormProps extends CollaborationToolsSectionProps {
  isEditor: boolean
  recipients: CollaborationRecipient[]
  onAdded: () => Promise<void>
}

export function NewGiftForm(props: NewGiftFormProps) {
  const { address, visibleGifts, isEditor, recipients, onAdded, onChanged } = props
  const [chosen, setChosen] = useState('')
  const [entries, setEntries] = useState(noEntries)
  const [isSaving, setSaving] = useState(false)
  const isRunning = useRef(false)
  const underOneId = useOneId()
  const roomId = chosen || recipients[0]?.roomId || ''

  async function add() {
    const gift = { roomId, ...giftDetails(entries), quantity: Number(entries.quantity) }
    const existing = await chooseExistingSharedGift(visibleGifts, roomId, gift.name, entries.retailerUrl)
    if (existing) {
      toast.info(
        existing.status === 'bought'
          ? 'The existing gift is already marked Bought'
          : 'Using the existing saved gift',
      )
      showSharedGift(existing.id)
      setEntries(noEntries)
      return
    }
    setSaving(true)
    const send = isEditor ? addSharedPlanGift : submitPlanGiftSuggestion
    await underOneId(gift, (id) => send(address, gift, id))
    toast.success(isEditor ? 'Gift added' : 'Suggestion sent')
    setEntries(noEntries)
    if (isEditor) await onChanged().catch(() => sayNotRefreshed('Gift added'))
    await onAdded()
  }

  async function submit(event: FormEvent<HTMLFormElement>) {
    event.preventDefault()
    const form = event.currentTarget
    if (isRunning.current) return
    if (!roomId || !entries.name.trim()) {
      sayProblem(form, roomId ? 'name' : 'recipient', 'Choose a recipient and add a gift name')
      return
    }
    if (!areSound(entries, form, isEditor ? ['price', 'retailerUrl', 'quantity'] : ['price', 'retailerUrl']))
      return
    isRunning.current = true
    try {
      await add()
    } catch (error) {
      toast.error(isEditor ? "Couldn't add that gift" : "Couldn't save that suggestion", {
        description: describeRecoveryAction(error, undefined, { mayHaveSaved: true }),
      })
    }
    isRunning.current = false
    setSaving(false)
  }

  return (
    <form noValidate onSubmit={submit}>
      <FormField label="Recipient">
        <Select name="recipient" value={roomId} onChange={({ target }) => setChosen(target.value)}>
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
        entries={entries}
        onEnter={(field, entry) => setEntries((before) => ({ ...before, [field]: entry }))}
      />
      <Button size="lg" disabled={recipients.length === 0} busy={isSaving && 'Saving…'}>
        {isEditor ? 'Add gift' : 'Send suggestion'}
      </Button>
    </form>
  )
}

/** What is sent again after an answer that got lost goes under the same id, and is there once. */
function useOneId() {
  const sent = useRef({ text: '', id: '' })
  return async (gift: object, send: (id: string) => Promise<unknown>) => {
    const text = JSON.stringify(gift)
    if (sent.current.text !== text) sent.current = { text, id: newId() }
    await send(sent.current.id)
    sent.current = { text: '', id: '' }
  }
}
