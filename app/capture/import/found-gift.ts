import type { FoundDraft } from './import-queue'

/** A gift as a pasted text names it. */
export interface FoundGift
  extends Pick<FoundDraft, 'name' | 'price' | 'head' | 'person' | 'purchase' | 'isDoubtful'> {
  /** All that is said of it. */
  line: string
  /** The line of the text where it stands. */
  place: number
  shop?: string | undefined
  url?: string | undefined
}
