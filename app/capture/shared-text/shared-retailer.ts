import { splitTextLines } from './text-lines'

/** The shop of a sentence like "Lego castle from Argos for £20". */
export const retailerFromPhrase = (text: string) => nameIn(text, RETAILER_PHRASE_PATTERN)

/** The shop that a page names beside "Sold by" or the like. */
export const retailerFromLabel = (text: string) => nameIn(text, labelPattern)

const nameIn = (text: string, pattern: RegExp) =>
  splitTextLines(text).join('\n').match(pattern)?.[1]?.trim() ?? ''

// A name ends where the sentence goes on, or with its line.
export const RETAILER_PHRASE_PATTERN =
  /\b(?:from|at|via)\s+([A-Z][\p{L}\d&'’ -]{1,40}?)(?=\s+(?:for\b|£|GBP)|[,.]|\s*$)/mu

// Without its colon, a shop is "Visit the Lego store" or "Shop now"; and much is made from wool.
const labelPattern =
  /\b(?:(?:sold by|sold and dispatched by)\b\s*:?|(?:retailer|shop|store|from)\s*:)\s*([a-z][\p{L}\d&'’ -]{1,40}?)(?=\s+(?:for\b|£|GBP|delivery|dispatch)|[,.]|\s*$)/imu
