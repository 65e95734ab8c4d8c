/** A product found on a screenshot. */
export interface ScanProductCandidate {
  name: string
  retailer: string | null
  price: number | null
  originalPrice: number | null
  /** Whether the picture shows that it was bought. */
  purchaseConfirmed: boolean
  purchaseDate: string | null
  description: string | null
  /** A photo of this very product. */
  catalogImageUrl: string | null
  photoBounds: PhotoBounds | null
}

/** Where a photo lies, as parts of the picture's width and height. */
export interface PhotoBounds {
  x: number
  y: number
  width: number
  height: number
}

export interface ScanImportEntry {
  candidate: ScanProductCandidate
  croppedPhoto: File | null
}

export interface ScanImportResult {
  /** How many were saved, counted from the first. */
  saved: number
  error: string | null
  /** The next one may have been saved too: somebody has to look before trying again. */
  verifyBeforeRetry: boolean
}
