/** A gift as a pasted text names it. */
export interface FoundGift {
  name: string
  /** As `parseSharedPrice` writes it. */
  price: string
  /** All that is said of it. */
  line: string
  /** It may be a heading or the like: somebody has to decide. */
  isDoubtful?: boolean
}
