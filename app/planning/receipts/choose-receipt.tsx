import { Camera, Images } from 'lucide-react'
import { type ReactNode, useRef } from 'react'
import { Button } from '~/app/ui/button'
import { hasReceipt } from '../gifts/portable-gift'
import { GIFT_PHOTO_ACCEPT } from '../photos/photo-file'
import type { Item } from '../records'
import type { GiftReceipt } from './use-gift-receipt'

interface ChooseReceiptProps {
  item: Item
  receipt: GiftReceipt
}

export function ChooseReceipt({ item, receipt }: ChooseReceiptProps) {
  const { busy, choose } = receipt
  return (
    <div className="grid gap-2">
      <h3 className="text-small font-bold">
        {hasReceipt(item) ? 'Replace receipt photo' : 'Add receipt photo'}
      </h3>
      <div className="flex flex-wrap gap-2">
        <FileButton
          id={`receipt-camera-${item.id}`}
          capture="environment"
          label="Take a receipt photo with the camera"
          disabled={!!busy}
          onChoose={choose}
        >
          <Camera />
          Take photo
        </FileButton>
        <FileButton
          id={`receipt-gallery-${item.id}`}
          label="Choose a receipt image from gallery or files"
          disabled={!!busy}
          onChoose={choose}
        >
          <Images />
          Choose from gallery
        </FileButton>
      </div>
      <p className="text-support text-muted-foreground">
        JPG, PNG, WebP or GIF up to 5 MB. Uploaded receipts stay private to your household planning and are
        not included in shared-plan views.
      </p>
    </div>
  )
}

interface FileButtonProps {
  id: string
  /** What the button does, in full. */
  label: string
  capture?: 'environment'
  disabled: boolean
  onChoose: (file: File | undefined) => void
  children: ReactNode
}

/** A button in place of the browser's own field for files. */
function FileButton({ id, label, capture, disabled, onChoose, children }: FileButtonProps) {
  const field = useRef<HTMLInputElement>(null)
  return (
    <>
      <input
        ref={field}
        hidden
        id={id}
        type="file"
        accept={GIFT_PHOTO_ACCEPT}
        capture={capture}
        disabled={disabled}
        onChange={({ target }) => {
          onChoose(target.files?.[0])
          // The same file may be chosen again.
          target.value = ''
        }}
      />
      <Button variant="outline" disabled={disabled} onClick={() => field.current?.click()}>
        {children}
        <span className="sr-only">: {label}</span>
      </Button>
    </>
  )
}
