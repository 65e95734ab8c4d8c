import { expect, test } from 'vitest'
import { parseReceiptText } from '~/app/planning/receipts/receipt-text'
import { productsOnPicture } from '~/app/planning/scanning/products-on-picture'
import { canonicaliseProductUrl } from '~/app/products/links/product-url'
import { guessProductNameFromUrl } from '~/app/products/names/name-in-link'
import { nameByTitle } from '~/app/products/names/page-title'
import { cleanShareTitle } from '~/app/products/names/share-title'
import { ownWork } from '~/tests/own-work'
import { pastedGifts } from './import/listed-gifts'
import { shareContextOf } from './quick/share-context'
import { parseTextToGiftDrafts } from './shared-text/gift-draft'

const known = { shared: '', inLink: '', shop: 'Lights' }
const place = { confidence: 90, left: 0, right: 9, top: 0, bottom: 9 }
const readers = [
  pastedGifts,
  parseTextToGiftDrafts,
  parseReceiptText,
  canonicaliseProductUrl,
  (text: string) => guessProductNameFromUrl(`https://a.example/${text}`),
  (text: string) => cleanShareTitle(text, text),
  (text: string) => shareContextOf({ title: text, text }, null),
  (text: string) => nameByTitle(text, known, { isPriced: true, isForOne: true }),
  (text: string) =>
    productsOnPicture({
      width: 9,
      height: 9,
      lines: [text.split(/\s+/).map((word) => ({ ...place, text: word }))],
    }),
]

test.each([
  ...[' ', '\t', '\n', 'a', 'é', '7', '.', ',', ':', '-', '(', ')', '|', '£', '€'],
  ...['£1,', '1.', 'A-', 'a ', ' £', ' (a)', '; scarf', 'from ', 'http://'],
])('ten times as long a run of %j takes about ten times as long to read', (piece) => {
  const read = (length: number) => {
    const run = piece.repeat(length / piece.length)
    const texts = [
      `Scarf${run}x £12`,
      `Scarf £12${run}x`,
      `total${run}x\n£12`,
      `Scarf | £12 ${run}x\nHat | £3`,
      `"${run}x https://a.example/${run}x`,
      `Scarf${run.slice(length / 2)}x\n${'£12\n'.repeat(length / 10)}`,
    ]
    return ownWork(() => {
      for (const text of texts) for (const read of readers) read(text)
    })
  }
  read(10_000)
  // A hundred times, if each character were compared with all others. What takes less than a second may vary.
  expect(read(100_000)).toBeLessThan(20 * read(10_000) + 1_000)
})
