/*
 * Follows found gifts through the import: a text becomes drafts, toQueueRows makes rows of them,
 * and mergeIntoQueue takes in what is new up to its limit of 30. From there the cases check what
 * text is left over, which links are looked up next, what a late answer may change, and which
 * notes and picture a saved gift keeps. Most expected results rest on that limit and on the key of
 * person and draft by which a row counts as known.
 */
import { expect, test } from 'vitest'
import { createEmptyProductExtraction } from '~/app/products/links/product-extraction'
import { noDebug } from '~/app/products/lookup/lookup-result'
import { person } from '~/tests/examples'
import { parseSharedTextToGifts, parseTextToGiftDrafts } from '../shared-text/gift-draft'
import {
  type FoundDraft,
  type ImportQueueRow,
  importPrice,
  mergeIntoQueue,
  pickRowsToFetch,
  textWithoutRoom,
  toQueueRows,
} from './import-queue'
import { importedGift } from './imported-gift'
import { pastedGifts } from './listed-gifts'
import { isPictureForOne } from './own-notes'
import { foundDetails } from './use-import-queue'

const rows = (text: string) => toQueueRows(parseSharedTextToGifts(text), 'bulk_import')
/**
 * The upper end is left out: links(0, 3) ends in 0, 1 and 2. It uses lines from the declaration
 * below, which works because nobody calls it before both exist.
 */
const links = (from: number, to: number) => lines(from, to, (at) => `https://shop.example/${at}`)
const lines = (from: number, to: number, write: (at: number) => string) =>
  Array.from({ length: to - from }, (_, at) => write(from + at)).join('\n')
/** Names without numbers, which could be prices. */
const letters = (at: number) => `thing ${String.fromCharCode(97 + (at % 26), 97 + Math.floor(at / 26), 113)}`

// With 30 rows, some of them ticked, five more change nothing. Once none is ticked, the full queue
// is given up and only the five new ones remain. A tracking parameter or a fragment makes no other
// gift of the same link.
test('a gift joins the queue once, while there is room', () => {
  const queue = mergeIntoQueue([], rows(links(0, 40)))
  expect(queue).toHaveLength(30)
  expect(mergeIntoQueue(queue, rows(links(40, 45)))).toEqual(queue)
  const unticked = queue.map((row) => ({ ...row, selected: false }))
  expect(mergeIntoQueue(unticked, rows(links(40, 45)))).toHaveLength(5)
  const first = mergeIntoQueue([], rows('https://shop.example/a?utm_source=x'))
  expect(mergeIntoQueue(first, rows('https://shop.example/a#reviews'))).toEqual(first)
  // The queue holds the links 0 and 1. Of the four that follow, 0 is known and the second now ends
  // in one, so it is new although it stands where 1 stood. Should its id be taken, it has to get
  // another, because rows are changed and removed by id.
  const ids = mergeIntoQueue(queue.slice(0, 2), rows(links(0, 4).replace('/1', '/one'))).map(({ id }) => id)
  expect(new Set(ids).size).toBe(ids.length)
})

// The person is part of the key, so equal chocolates for Mum and Dad do not swallow each other,
// while adding the same text again still brings nothing new.
test('two people who get the same have a row each', () => {
  const link = 'https://shop.example/jigsaw'
  const texts = [
    'Mum\n- chocolates £5\n\nDad\n- chocolates £5',
    `Who\tGift\tLink\nMum\tJigsaw\t${link}\nDad\tJigsaw\t${link}`,
  ]
  for (const text of texts) {
    const found = toQueueRows(pastedGifts(text), 'bulk_import')
    const queue = mergeIntoQueue([], found)
    expect(queue).toHaveLength(2)
    expect(mergeIntoQueue(queue, found)).toEqual(queue)
  }
  // Four cells give four rows: without a list of people the two names come in as rows as well, and
  // both pyjamas stay.
  const unnamed = toQueueRows(pastedGifts('Alfie\tBeth\nPyjamas\tPyjamas'), 'bulk_import')
  expect(mergeIntoQueue([], unnamed)).toHaveLength(4)
})

// Compares three things: the row as it was when its link was asked for, the row as it is now, and
// the answer. What differs between the first two was changed in the meantime and wins over the
// answer.
test('a late answer leaves alone what was typed, and what an import said', () => {
  const [asked] = rows('Kite https://shop.example/kite') as [ImportQueueRow]
  const answer = {
    ...createEmptyProductExtraction('', ''),
    ok: true,
    status: 'success',
    name: 'Red kite',
  } as const
  const product = { ...answer, price: 9, currency: 'GBP', error: null, message: null, debug: noDebug('') }
  // The price was empty when the link was asked for and is 8 now, so the 9 of the answer must not
  // appear in the result.
  const now = { ...asked, state: 'loading', price: '8' } as const
  expect(foundDetails(asked, now, product)).toMatchObject({ name: 'Red kite', state: 'ready' })
  expect(foundDetails(asked, now, product)).not.toHaveProperty('price')
  const refused = { ...now, state: 'check', message: 'Check the price before importing this gift.' } as const
  // Compared as a whole, so a state or a message in the result would fail here. Either would wipe
  // out what the import told somebody to check.
  expect(foundDetails(asked, refused, product)).toEqual({ name: 'Red kite', retailer: 'Shop' })
})

// Each case gives a text and what is left of it beside 30 rows. In the part of a list, the scarf
// and 29 things fill the queue, so the rest starts at thing 29 with Dad repeated above it. With 29
// things before it, a line with scarf and hat has room for one only, so it stays out whole. A line
// with 70 gifts would never fit, so its last 40 get a line each. In the table, Ellie is written
// again because her name stood only beside her first gift.
test.each([
  ['links', links(0, 40), links(30, 40)],
  [
    'a table',
    `Who\tGift\tPrice\n${lines(0, 40, (at) => `Mum\tGift ${letters(at)}\t${at + 1}`)}`,
    `Who\tGift\tPrice\n${lines(30, 40, (at) => `Mum\tGift ${letters(at)}\t${at + 1}`)}`,
  ],
  ['a part of a list', `Mum\nscarf\n\nDad\n${lines(0, 40, letters)}`, `Dad\n${lines(29, 40, letters)}`],
  [
    'a line with several gifts',
    `${lines(0, 29, letters)}\nMum: scarf, hat\nDad: gloves`,
    'Mum: scarf, hat\nDad: gloves',
  ],
  [
    'a table that names people once',
    `Who\tGift\nMum\tscarf\nEllie\that\n${lines(0, 40, (at) => `\t${letters(at)}`)}\nDad\tgloves`,
    `Who\tGift\nEllie\n${lines(28, 40, (at) => `\t${letters(at)}`)}\nDad\tgloves`,
  ],
  [
    'a line with more gifts than there is room for',
    `Dad: ${lines(0, 70, letters).replaceAll('\n', ', ')}\nhat`,
    `${lines(30, 70, (at) => `Dad: ${letters(at)}`)}\nhat`,
  ],
  ['nothing', 'Scarf\nHat', ''],
])('%s that finds no room stays as it was written, and can be added afterwards', (_what, text, left) => {
  const people = ['Mum', 'Dad', 'Ellie'].map((name) => ({ id: name, name }))
  const read = (text: string) => toQueueRows(pastedGifts(text, people), 'bulk_import')
  const found = read(text)
  const queue = mergeIntoQueue([], found)
  expect(textWithoutRoom(queue, found, text)).toBe(left)
  // Reading the rest again must give the remaining gifts with the same people and in the same
  // order, so that nothing is lost or comes twice.
  const gifts = [...queue, ...read(left)].map(({ name, roomId }) => [name, roomId])
  expect(gifts).toEqual(found.map(({ name, roomId }) => [name, roomId]))
})

// No gift waits for room here, so the cut comes from readAtOnce: it ends before the fourth line,
// and that line alone is handed back.
test('of a text that is too long to be read at once, the rest stays', () => {
  const text = `Scarf\n${'x'.repeat(99_000)}\nHat\n${'y'.repeat(2_000)}`
  const found = toQueueRows(pastedGifts(text), 'bulk_import')
  expect(textWithoutRoom(mergeIntoQueue([], found), found, text)).toBe('y'.repeat(2_000))
})

test('three links at most are looked up at a time', () => {
  const queue = rows(links(0, 5))
  expect(pickRowsToFetch(queue).map(({ url }) => url?.at(-1))).toEqual(['0', '1', '2'])
  const running = queue.map((row, at) => (at < 2 ? { ...row, state: 'loading' as const } : row))
  // Two links are running already, which leaves room for one: the first that is still idle.
  expect(pickRowsToFetch(running).map(({ url }) => url?.at(-1))).toEqual(['2'])
})

// Null and undefined are told apart: an empty field is saved as no price, while a text that is no
// amount must not pass for one. A typed 0 is a price.
test.each([
  ['', null],
  ['24.5', 24.5],
  ['0', 0],
  ['£5', undefined],
  ['5,50', undefined],
  ['-1', undefined],
])('the price “%s” is saved as %s', (typed, price) => expect(importPrice(typed)).toBe(price))

/**
 * Dad is not among them, so his gifts come out with an empty person. His name still counts as
 * somebody else when notes are kept or dropped.
 */
const people = ['Mum', 'Ada Holt', 'Ada Price'].map((name) => person({ id: name, name }))

/** The gifts of an import: whom each is for, what it is called, and its notes. */
const imported = (drafts: readonly FoundDraft[]) =>
  toQueueRows(drafts, 'bulk_import').map((row) => {
    const room = people.find(({ id }) => id === row.roomId)
    const chosen = { occasion: 'christmas', importStage: 'idea', storageLocation: '' } as const
    const about = { row, price: null, room, people, photo: null, activeChristmasYear: 2026 }
    const { name, notes } = importedGift({ ...chosen, ...about })
    return [room?.name ?? '', name, notes]
  })

const [scarf, watch] = [
  ['Mum', 'scarf', 'Mum - scarf £20'],
  ['', 'golf watch', 'Dad: golf watch £200'],
]

// Notes survive only where they tell of nobody but the person of the gift. The photo of Dad and
// Ada’s dog keeps its name but loses its notes, and beside a scarf for Mum the line about Petra is
// cut off.
test.each([
  ['Mum - scarf £20 in blue', [['Mum', 'scarf in blue', 'Mum - scarf £20 in blue']]],
  ['Mum - scarf £20 / Dad - golf watch £200', [scarf, watch]],
  ['Mum - scarf £20 Dad golf watch £200', [scarf, watch]],
  [
    'Scarf for Mum and golf watch for Dad',
    [
      ['Mum', 'Scarf', 'Scarf for Mum'],
      ['', 'golf watch', 'golf watch for Dad'],
    ],
  ],
  [
    'Mum - scarf / Petra - golf watch',
    [
      ['Mum', 'scarf', 'Mum: scarf'],
      ['', 'Petra - golf watch', null],
    ],
  ],
  ['Mum - photo of Dad and Ada’s dog £20', [['Mum', 'photo of Dad and Ada’s dog', null]]],
  ['Mum - scarf £20 - Ada wants a golf watch', [['Mum', 'scarf', null]]],
  [
    'Who\tGift\tNotes\nMum\tScarf\tsilk\nMum\tHat\tDad gets one too',
    [
      ['Mum', 'Scarf', 'Mum, Scarf, silk'],
      ['Mum', 'Hat', null],
    ],
  ],
  [
    'Mum\tDad\nScarf\tGolf watch',
    [
      ['Mum', 'Scarf', null],
      ['', 'Golf watch', null],
    ],
  ],
])('the gifts of "%s" tell nothing of each other', (text, gifts) =>
  expect(imported(pastedGifts(text, people))).toEqual(gifts),
)

// Each way of reading must give one draft, and its notes must hold neither Petra’s watch nor the
// hat. The name is set by hand, so the result does not hang on how a parser names the draft.
test('of several lines in a share or a picture, a gift keeps its own', () => {
  const list = 'Scented candle\nPetra: golf watch\nhat'
  const [shared, read] = [parseSharedTextToGifts(list), parseTextToGiftDrafts(list)]
  const named = [...shared, ...read].map((draft) => ({ ...draft, name: 'Scented candle' }))
  expect(imported(named).map(([, , notes]) => notes)).toEqual(['Scented candle', 'Scented candle'])
})

// Several gifts share a picture only if all have the same person. Two that still wait do not count
// as that, since they may go to different people, while a single one without a person keeps it.
test.each([
  ['one gift for nobody yet', [['Scented candle', null]], true],
  [
    'two gifts for one person',
    [
      ['Scarf for Mum', 'Mum'],
      ['Hat', 'Mum'],
    ],
    true,
  ],
  [
    'gifts for two people',
    [
      ['Scarf', 'Mum'],
      ['Golf watch', 'Ada Holt'],
    ],
    false,
  ],
  [
    'gifts of which one waits for its person',
    [
      ['Scarf', 'Mum'],
      ['Golf watch', null],
    ],
    false,
  ],
  [
    'gifts that all wait for their people',
    [
      ['Scarf', null],
      ['Golf watch', null],
    ],
    false,
  ],
  ['a shop’s page', [['Gifts for Dad\nTin robot\n£20\nAdd to basket', 'Mum']], true],
  ['a box', [['Tin robot\nFun for the whole family', null]], true],
  ['one gift whose text names somebody else', [['Scarf\nDad: golf watch', 'Mum']], false],
] as const)(
  'a picture of %s stays with what is imported only where it tells of nobody else',
  (_what, gifts, isKept) => {
    // Each text is read on its own and the person of the case is put in afterwards, so the outcome
    // depends on the rows and not on whom the reader recognises.
    const rows = gifts.flatMap(([text, roomId]) =>
      toQueueRows(parseTextToGiftDrafts(text), 'screenshot').map((row) => ({ ...row, roomId })),
    )
    expect(isPictureForOne(rows, people)).toBe(isKept)
  },
)
