import { expect, test } from 'vitest'
import { parseReceiptText } from '~/app/planning/receipts/receipt-text'
import { nameByTitle } from '~/app/products/names/page-title'
import { ownWork } from '~/tests/own-work'
import { pastedGifts } from './import/listed-gifts'
import { shareContextOf } from './quick/share-context'
import { parseTextToGiftDrafts } from './shared-text/gift-draft'

const known = { shared: '', inLink: '', shop: 'Lights' }
const readers = [
  pastedGifts,
  parseTextToGiftDrafts,
  parseReceiptText,
  (text: string) => shareContextOf({ title: text, text }, null),
  (text: string) => nameByTitle(text, known, { isPriced: true, isForOne: true }),
]

test.each([
  ...[' ', '\t', 'a', 'é', '7', '.', ',', ':', '-', '(', ')', '|', '£', '€'],
  ...['£1,', '1.', 'A-', 'a ', 'from ', 'http://'],
])('a text with a long run of %j is read at once', (piece) => {
  const run = piece.repeat(100_000 / piece.length)
  const texts = [
    `Scarf${run}x £12`,
    `Scarf £12${run}x`,
    `total${run}x\n£12`,
    `Scarf | £12 ${run}x\nHat | £3`,
    `"${run}x https://a.example/${run}x`,
  ]
  const work = ownWork(() => {
    for (const text of texts) for (const read of readers) read(text)
  })
  expect(work).toBeLessThan(5_000)
})
