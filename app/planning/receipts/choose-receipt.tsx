/*
 * Offers the camera and the gallery as two ways to pick a receipt photo. Both hand the file to the
 * same function of the receipt state, so what follows doesn't depend on where the photo came from.
 */
import { Camera, Images } from 'lucide-react'
import { FileButton } from '~/app/ui/fields/file-button'
import { hasReceipt } from '../gifts/portable-gift'
import { GIFT_PHOTO_ACCEPT } from '../photos/photo-file'
import type { Item } from '../records'
import type { GiftReceipt } from './use-gift-receipt'

interface ChooseReceiptProps {
  item: Item
  receipt: GiftReceipt
}

/**
 * The gift's id is part of the button ids, which keeps them unique if several gifts are on one
 * page. The capture attribute asks a phone for its rear camera; browsers that don't support it
 * show their usual file picker.
 */
export function ChooseReceipt({ item, receipt }: ChooseReceiptProps) {
  // Any work under way on the receipt disables both buttons, so no other file can be chosen in the
  // middle of it.
  const { busy, choose } = receipt
  return (
    <div className="grid gap-2">
      <h3 className="text-small font-bold">
        {hasReceipt(item) ? 'Replace receipt photo' : 'Add receipt photo'}
      </h3>
      <div className="flex flex-wrap gap-2">
        <FileButton
          id={`receipt-camera-${item.id}`}
          accept={GIFT_PHOTO_ACCEPT}
          capture="environment"
          disabled={!!busy}
          onChoose={choose}
        >
          <Camera />
          Take photo
          <span className="sr-only">: Take a receipt photo with the camera</span>
        </FileButton>
        <FileButton
          id={`receipt-gallery-${item.id}`}
          accept={GIFT_PHOTO_ACCEPT}
          disabled={!!busy}
          onChoose={choose}
        >
          <Images />
          Choose from gallery
          <span className="sr-only">: Choose a receipt image from gallery or files</span>
        </FileButton>
      </div>
      <p className="text-support text-muted-foreground">
        JPG, PNG, WebP or GIF. Uploaded receipts stay private to your household planning and are not included
        in shared-plan views.
      </p>
    </div>
  )
}
