import { useEffect, useState } from 'react'
import { createReceiptPhotoSignedUrl } from '../photos/receipt-photos'
import './receipt-image.css'

interface ReceiptImageProps {
  /** The reference of a private receipt, or a web address. */
  src: string
  alt: string
}

export function ReceiptImage({ src, alt }: ReceiptImageProps) {
  const [url, setUrl] = useState<string | null>()
  useEffect(() => {
    let isWanted = true
    setUrl(undefined)
    createReceiptPhotoSignedUrl(src).then((found) => isWanted && setUrl(found))
    return () => {
      isWanted = false
    }
  }, [src])

  if (url) return <img src={url} alt={alt} className="receipt-image" onError={() => setUrl(null)} />
  return url === null ? (
    <p role="alert" aria-label="Receipt image unavailable" className="receipt-image">
      Receipt image unavailable
    </p>
  ) : (
    <p role="status" aria-label="Loading receipt image" className="receipt-image">
      Loading receipt…
    </p>
  )
}
