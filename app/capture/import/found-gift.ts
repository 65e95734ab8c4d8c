/** A gift as a pasted text names it. */
export interface FoundGift {
  name: string
  /** As `parseSharedPrice` writes it. */
  price: string
  /** All that is said of it. */
  line: string
  /** The line of the text where it stands. */
  place: number
  /** The line above that says what this one means: a table's head, or whom a part of a list is for. */
  head?: number | undefined
  /** Whom it is for, as it was written. */
  person?: string | undefined
  shop?: string | undefined
  url?: string | undefined
  /** It may be a heading or the like: somebody has to decide. */
  isDoubtful?: boolean
}
