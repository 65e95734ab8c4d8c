/*
 * Shows a receipt picture through usePrivateUrl, or says in words that it is loading or
 * unavailable.
 */
import { receiptPhotos } from '../photos/receipt-photos'
import { usePrivateUrl } from '../photos/use-private-url'
import './receipt-image.css'

interface ReceiptImageProps {
  /** The reference of a private receipt, or a web address. */
  src: string
  alt: string
}

export function ReceiptImage({ src, alt }: ReceiptImageProps) {
  const { url, isMissing, fail } = usePrivateUrl(src, receiptPhotos)
  // A picture that doesn't load is reported to the hook by fail; what shows next follows from the
  // url and isMissing it then gives.
  if (url) return <img src={url} alt={alt} className="receipt-image" onError={fail} />
  return isMissing ? (
    <p role="alert" aria-label="Receipt image unavailable" className="receipt-image">
      Receipt image unavailable
    </p>
  ) : (
    <p role="status" aria-label="Loading receipt image" className="receipt-image">
      Loading receipt…
    </p>
  )
}
