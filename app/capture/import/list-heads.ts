import { kin } from '~/app/core/text/kin'
import { GBP_PRICE_PATTERN } from '../shared-text/shared-price'
import { splitTextLines } from '../shared-text/text-lines'
import { markPattern } from './list-marks'
import { isAmountAlone } from './shop-lines'

/** The lines of a list that most likely say whom those below are for: "Dad", or "Poppy" and "Daisy" after an empty line. */
export function headsOfList(text: string) {
  const parts = text.split(/\n\s*\n/).map(splitTextLines)
  const heads = parts.flatMap(([head = '', next]) =>
    next && isShort(head) && !isAmountAlone(next) ? head : [],
  )
  const kinship = splitTextLines(text).filter((line) => kin.test(line))
  return new Set(heads.length > 1 && heads.length > parts.length / 2 ? [...heads, ...kinship] : kinship)
}

const isShort = (line: string) =>
  line.split(' ').length < 3 && !markPattern.test(line) && !GBP_PRICE_PATTERN.test(line)
