/*
 * Lets a photo and a receipt be chosen, previewed and removed in the form for a gift. Both boxes
 * hand their texts and what is stored now to one shared frame, which shows a newly chosen file in
 * place of the stored one. Stored images live in the form's entries and chosen files in its files,
 * so clearing a selection brings the stored image back into view, while removing empties the
 * entry.
 */
import type { MouseEvent, ReactNode } from 'react'
import { Button } from '~/app/ui/button'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { hasPhoto, hasReceipt } from '../gifts/portable-gift'
import { GiftPhotoImage } from '../photos/gift-photo-image'
import { GIFT_PHOTO_ACCEPT } from '../photos/photo-file'
import { isGiftPhotoReference } from '../photos/photo-reference'
import { useObjectUrl } from '../photos/use-object-url'
import type { ItemForm } from './use-item-form'
import './file-boxes.css'

export function PhotoBox({ form }: { form: ItemForm }) {
  // The URL field takes its props from text('image') and then overrides the value, so that an
  // internal photo reference is not shown as if it were a link. It is locked while a device file
  // is chosen. A gift that has a photo but carries no image itself gets only the words "Photo
  // saved", without a button to remove it.
  const { item, entries, files, isSaving, text, enter } = form
  return (
    <FileBox
      form={form}
      kind="photo"
      title="Gift photo"
      about="Choose a photo from your device, or paste an image URL below. JPG, PNG, WebP or GIF."
      label="Photo from device"
      previewAlt={`Selected gift photo: ${files.photo.file?.name}`}
      failure="We couldn't save this photo to your gift list. Try again."
      current={
        entries.image ? (
          <>
            <GiftPhotoImage src={entries.image} alt="Current gift photo" className="file-preview" />
            <Button type="button" variant="ghost" disabled={isSaving} onClick={() => enter('image', '')}>
              Remove photo
            </Button>
          </>
        ) : (
          item && hasPhoto(item) && !item.image && <p>Photo saved</p>
        )
      }
    >
      <FormField label="Image URL">
        <Input
          inputMode="url"
          placeholder="https://"
          disabled={isSaving || !!files.photo.file}
          {...text('image')}
          value={isGiftPhotoReference(entries.image) ? '' : entries.image}
        />
      </FormField>
    </FileBox>
  )
}

export function ReceiptBox({ form }: { form: ItemForm }) {
  // The button empties the entry only. The stored gift still has its receipt_image then, so the
  // fallback text "Receipt saved" stays away and the box looks empty at once.
  const { item, entries, isSaving, isHandmade, enter } = form
  return (
    <FileBox
      form={form}
      kind="receipt"
      title={isHandmade ? 'Materials receipt' : 'Receipt'}
      about="Optional. Save one only if it will help with a return, refund or proof of purchase. Device uploads stay private to your household planning."
      label={entries.receiptImage ? 'Replace receipt from device' : 'Receipt from device'}
      previewAlt="Selected receipt preview"
      failure="We couldn't save this receipt to your gift list. Try again."
      current={
        entries.receiptImage ? (
          <>
            <p>Receipt saved</p>
            <Button
              type="button"
              variant="ghost"
              disabled={isSaving}
              onClick={() => enter('receiptImage', '')}
            >
              Remove
            </Button>
          </>
        ) : (
          item && hasReceipt(item) && !item.receipt_image && <p>Receipt saved</p>
        )
      }
    >
      <p className="text-support text-muted-foreground">
        JPG, PNG, WebP or GIF. Missing receipts are fine and won’t create reminders.
      </p>
    </FileBox>
  )
}

interface FileBoxProps {
  form: ItemForm
  kind: keyof ItemForm['files']
  title: string
  about: string
  label: string
  previewAlt: string
  failure: string
  /** What is stored now, with the button that removes it. */
  current: ReactNode
  children: ReactNode
}

function FileBox({ form, kind, title, about, label, previewAlt, failure, current, children }: FileBoxProps) {
  const { files, isSaving, photoHouseholdId, setProblem } = form
  // The file input uses dropped as its key, so a new value mounts a fresh input. A browser does
  // not let code put a file name back into such an input, and the old name would otherwise stay
  // visible.
  const { file, dropped, choose } = files[kind]
  const preview = useObjectUrl(file)

  return (
    <fieldset className="grid min-w-0 grid-cols-1 gap-3" onClickCapture={goOnToChoosing}>
      <legend className="font-bold">{title}</legend>
      <p className="text-support text-muted-foreground">{about}</p>
      <div className="flex items-center gap-3 empty:hidden">
        {file && preview ? (
          <>
            <img src={preview} alt={previewAlt} className="file-preview" />
            <span className="min-w-0 truncate text-small">{file.name}</span>
            <Button type="button" variant="ghost" disabled={isSaving} onClick={() => choose(null)}>
              Clear selection
            </Button>
          </>
        ) : (
          current
        )}
      </div>
      <FormField label={label}>
        <Input
          key={dropped}
          type="file"
          accept={GIFT_PHOTO_ACCEPT}
          capture={kind === 'receipt' ? 'environment' : undefined}
          disabled={isSaving}
          onChange={({ target }) => {
            // Without a household there is nowhere to store the file, so the choice is emptied and
            // the problem is shown right away instead of at saving.
            choose(photoHouseholdId ? target.files?.[0] : null)
            if (!photoHouseholdId) setProblem({ message: failure })
          }}
        />
      </FormField>
      {children}
    </fieldset>
  )
}

/** The button that takes a file away is gone with it, and the keyboard would start anew at the top of the sheet. */
function goOnToChoosing({ target, currentTarget }: MouseEvent<HTMLFieldSetElement>) {
  // The listener runs in the capture phase, before the button's own handler, so the button is
  // still in the document here. Looking for the closest button also covers a click on something
  // inside it.
  const pressed = target instanceof Element && target.closest('button')
  // Waits until the click has been handled and the box drawn again, as only then can isConnected
  // tell whether the button went. The first input in the fieldset is the one for files, because
  // the URL field comes after it. Taking currentTarget out of the event beforehand matters, since
  // React clears it once the handler is done.
  setTimeout(() => {
    if (pressed && !pressed.isConnected) currentTarget.querySelector('input')?.focus()
  })
}
