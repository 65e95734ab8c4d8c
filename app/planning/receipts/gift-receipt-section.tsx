/*
 * Shows the receipt of a gift and, unless it is read-only, the means to replace, read or remove
 * it. The parts share one receipt state, made at the top and passed down, which holds the chosen
 * file, the details found and the work under way. A chosen file takes the place of the saved
 * picture until it is kept or cancelled. Reading works on the saved picture and leads to a form
 * for review.
 */
import { ReceiptText } from 'lucide-react'
import { useEffect, useRef } from 'react'
import { Button } from '~/app/ui/button'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { Section } from '~/app/ui/page/section'
import { shownLater } from '~/app/ui/shown-later'
import { useObjectUrl } from '../photos/use-object-url'
import type { Item } from '../records'
import type { GiftSaving } from '../saving/use-gift-saving'
import { ChooseReceipt } from './choose-receipt'
import { ReceiptImage } from './receipt-image'
import { textRecognition } from './text-recognition'
import { type GiftReceipt, useGiftReceipt } from './use-gift-receipt'
import './gift-receipt-section.css'

/**
 * Imported separately, so the code of the form isn't part of the section's own bundle; it is
 * needed only once details have been found.
 */
const ReceiptReviewForm = shownLater(async () => (await import('./receipt-review-form')).ReceiptReviewForm)

interface GiftReceiptSectionProps {
  item: Item
  readOnly: boolean
  gifts: GiftSaving
}

/** The one receipt of a gift, for the day it has to go back. */
export function GiftReceiptSection({ item, readOnly, gifts }: GiftReceiptSectionProps) {
  // Called once here, so that the parts below see the same choice and the same busy state. The
  // chosen file's modification time serves as a key: a file with another time mounts ChosenReceipt
  // anew, which runs its effect again.
  const receipt = useGiftReceipt(item, gifts)
  return (
    <Section
      title={
        <span className="flex items-center gap-2">
          <ReceiptText />
          Receipt
        </span>
      }
    >
      <div className="gift-receipt">
        <p className="text-small text-muted-foreground">
          Optional. Add one only if it will help with a return, refund or proof of purchase.
        </p>
        {receipt.chosen ? (
          <ChosenReceipt key={receipt.chosen.lastModified} file={receipt.chosen} receipt={receipt} />
        ) : (
          item.receipt_image && <ReceiptImage src={item.receipt_image} alt={`Receipt for ${item.name}`} />
        )}
        {!readOnly && (
          <>
            <ChooseReceipt item={item} receipt={receipt} />
            {item.receipt_image && <SavedReceipt item={item} saved={item.receipt_image} receipt={receipt} />}
          </>
        )}
      </div>
    </Section>
  )
}

/** Nothing is kept yet, so what keeps it comes into view. */
function ChosenReceipt({ file, receipt }: { file: File; receipt: GiftReceipt }) {
  // Can be null, in which case the image is rendered without a src.
  const preview = useObjectUrl(file)
  const save = useRef<HTMLButtonElement>(null)
  // Runs once per mount. Focus would scroll by itself, so that is prevented and the button is then
  // scrolled to the middle of the view.
  useEffect(() => {
    save.current?.focus({ preventScroll: true })
    save.current?.scrollIntoView({ block: 'center' })
  }, [])
  // Saving goes through the form's submit. Cancel is therefore typed as a plain button, or
  // pressing it would submit the form too; it clears the choice by choosing null.
  return (
    <Form className="grid gap-4" onSubmit={() => receipt.keep(file)}>
      <img src={preview ?? undefined} alt="Selected receipt preview" className="receipt-image" data-chosen />
      <FormProblem />
      <div className="flex flex-wrap gap-2">
        <Button ref={save} busy={receipt.busy === 'saving' && 'Saving…'}>
          Save receipt
        </Button>
        <Button type="button" variant="ghost" disabled={!!receipt.busy} onClick={() => receipt.choose(null)}>
          Cancel
        </Button>
      </div>
    </Form>
  )
}

/**
 * The saved picture is passed beside the item because the section has already ruled out null,
 * which the item's own field still allows.
 */
interface SavedReceiptProps {
  item: Item
  saved: string
  receipt: GiftReceipt
}

function SavedReceipt({ item, saved, receipt }: SavedReceiptProps) {
  const { busy, chosen, found } = receipt
  // Reading is offered only where text recognition is available and no new file is waiting, since
  // it would read the saved picture and not the one on show. The review form appears once details
  // are found, and removing is blocked while other work on the receipt is running.
  return (
    <>
      {!chosen && textRecognition() && (
        <div className="grid justify-items-start gap-2">
          <Button
            variant="secondary"
            busy={busy === 'reading' && 'Reading receipt…'}
            disabled={!!busy}
            onClick={() => receipt.read(saved)}
          >
            Read receipt details
          </Button>
          <p className="text-support text-muted-foreground">
            Receipt text is read on this device. The receipt is not sent to a separate OCR service, and
            nothing in your gift changes until you review and confirm it.
          </p>
        </div>
      )}
      {found && <ReceiptReviewForm item={item} found={found} receipt={receipt} />}
      <Button
        variant="ghost"
        className="-ml-[16px] text-destructive"
        disabled={!!busy}
        onClick={receipt.remove}
      >
        Remove receipt
      </Button>
    </>
  )
}
