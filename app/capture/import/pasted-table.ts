import { csvCells } from '~/app/core/text/csv-cells'
import { extractProductUrls, HTTP_URL_PATTERN } from '~/app/products/links/product-url'
import { onlyPrice, parseSharedPrice } from '../shared-text/shared-price'
import { type IsPerson, properName } from './for-whom'
import type { FoundGift } from './found-gift'
import { isSumAlone } from './shop-lines'

interface Row {
  /** The line where it begins. */
  place: number
  cells: string[]
}

type Column = 'link' | 'shop' | 'paid' | 'price' | 'budget' | 'other' | 'person' | 'gift' | 'name' | undefined

/**
 * The gifts of a table from a spreadsheet or of a file with commas, with a head or without. Null where a text is something
 * else, and none where no column names gifts.
 */
export function giftsOfTable(text: string, isPerson: IsPerson): FoundGift[] | null {
  const written = text.replace(/^\ufeff/, '').split('\n')
  const spaced = written.map((line) => line.trim().replace(/ {2,}/g, '\t'))
  for (const separator of ['\t', ';', '|', ',', '  ']) {
    const lines = separator === '  ' ? spaced : written
    const rows = rowsOf(lines, separator === '  ' ? '\t' : separator)
    const wide = rows.filter(({ cells }) => cells.length > 1)
    if (wide.length < 2 || wide.length < rows.length / 2) continue
    const head = wide.slice(0, 10).find(({ cells }) => isHead(cells) || isHeadOfPeople(cells, isPerson))
    if (head) return giftsIn(rows, columnsBelow(head, wide), isPerson, head)
    const columns = columnsWithoutHead(wide, isPerson)
    // Typed lists have commas, and tills write spaces.
    const isTyped =
      separator === '  ' ||
      (separator === ',' &&
        wide.some(({ place }) => /, |£\d+,\d/.test((lines[place] ?? '').replace(/"[^"]*"/g, ''))))
    if (columns.some((column) => column && column !== 'gift') && !isTyped)
      return giftsIn(rows, columns, isPerson)
  }
  return null
}

/** Where quotes make no sense, a line is a row as it stands. */
function rowsOf(lines: readonly string[], separator: string) {
  const rows: Row[] = []
  for (let place = 0; place < lines.length; place++) {
    let [end, cells] = [place + 1, csvCells(lines[place] ?? '', separator)]
    while (cells === 'unfinished' && end < Math.min(lines.length, place + 20))
      cells = csvCells(lines.slice(place, ++end).join('\n'), separator)
    const isRow = Array.isArray(cells)
    const written = isRow ? cells : (lines[place] ?? '').split(separator)
    const row = { place, cells: (written as string[]).map((cell) => cell.replace(/\s+/g, ' ').trim()) }
    if (row.cells.some((cell) => /[\p{L}\d£]/u.test(cell))) rows.push(row)
    if (isRow) place = end - 1
  }
  return rows
}

/** What a column holds, as its head says. The first that fits counts: "Gift for" names people, "Gift cost" a price. */
const heads: [Column, RegExp][] = [
  ['link', /\b(?:url|links?|web ?(?:site|page|address))\b/i],
  ['shop', /\b(?:shop|store|retailer|where|from|seller)\b/i],
  ['paid', /\b(?:paid|spent)\b/i],
  ['price', /£|\b(?:prices?|costs?|how much|amount|rrp)\b/i],
  ['budget', /\b(?:budget|total|limit)\b/i],
  [
    'other',
    /\b(?:type|code|number|qty|quantity|how many|status|date|notes?|comments?|size|colou?r|wrapped|delivery|year)\b/i,
  ],
  ['person', /\b(?:who|for|person|people|recipient|destination|child)\b/i],
  ['gift', /\b(?:gifts?|presents?|ideas?|items?|products?|titles?|what|description)\b/i],
  ['name', /\bname\b/i],
  ['other', /\b(?:bought|got|ordered|occasion|reminder|return)\b/i],
]
const columnCalled = (head: string) => heads.find(([, words]) => words.test(head))?.[0]

function isHead(cells: readonly string[]) {
  const filled = cells.filter(Boolean)
  const known = filled.filter(columnCalled).length
  return (
    known > 1 && known >= filled.length / 2 && filled.every((cell) => cell.length < 30 && !/\d{2}/.test(cell))
  )
}

/** "Mum, Dad, Sophie" */
const isHeadOfPeople = (cells: readonly string[], isPerson: IsPerson) =>
  cells.filter(isPerson).length > 1 && cells.every((cell) => !cell || isPerson(cell) || properName.test(cell))

function columnsBelow({ cells }: Row, rows: readonly Row[]): Column[] {
  const columns = cells.map(columnCalled)
  if (columns.includes('gift')) return columns.map((column) => (column === 'name' ? 'person' : column))
  if (columns.includes('name')) return columns.map((column) => (column === 'name' ? 'gift' : column))
  // The only one that may.
  const open = [...columns.keys()].filter(
    (at) => !columns[at] && rows.some((row) => row.cells !== cells && isText(row.cells[at])),
  )
  const areGifts = open.length === 1 || columns.every((column) => !column)
  return columns.map((column, at) => (areGifts && open.includes(at) ? 'gift' : column))
}

/** Names of gifts are the longest texts, apart from people. */
function columnsWithoutHead(rows: readonly Row[], isPerson: IsPerson): Column[] {
  const width = Math.max(...rows.slice(0, 100).map(({ cells }) => cells.length))
  const columns = Array.from({ length: width }, (_, at): { column: Column; length: number } => {
    const cells = rows.map((row) => row.cells[at] ?? '').filter(Boolean)
    const length = cells.join('').length
    if (cells.length === 0) return { column: 'other', length }
    if (cells.every((cell) => extractProductUrls(cell, 1).length > 0)) return { column: 'link', length }
    if (cells.every((cell) => amountIn(cell))) return { column: 'price', length }
    return { column: cells.some(isPerson) ? 'person' : undefined, length }
  })
  const longest = Math.max(...columns.map(({ column, length }) => (column ? 0 : length)))
  return columns.map(({ column, length }) => column ?? (length === longest ? 'gift' : undefined))
}

function giftsIn(
  rows: readonly Row[],
  columns: readonly Column[],
  isPerson: IsPerson,
  head?: Row,
): FoundGift[] {
  const at = (column: Column) => columns.indexOf(column)
  const isOfPeople = !!head && isHeadOfPeople(head.cells, isPerson)
  let person = ''
  return rows.flatMap(({ place, cells }): FoundGift[] => {
    const filled = cells.filter(Boolean)
    const [only = '', ...more] = filled
    if (place === head?.place || isSumAlone(filled.find(isText))) return []
    if (more.length === 0 && isPerson(only)) {
      person = only
      return []
    }
    // Cells of one person are often merged into the first.
    if (at('person') > 0) person = ''
    person = cells[at('person')] || person
    const url = extractProductUrls(filled.join(' '), 1)[0]
    const names = columns.flatMap((column, at) => (column === 'gift' && isText(cells[at]) ? at : []))
    const about = { line: filled.join(', '), place, head: head?.place, url, shop: cells[at('shop')] }
    // A title, or a note below.
    const isInTable = place > (head?.place ?? -1) && cells.length > 1 && names.length > 0
    if (more.length === 0 && isText(only) && !isInTable)
      return [{ ...about, name: only, price: '', isDoubtful: true }]
    return names.map((at) => ({
      ...about,
      name: (cells[at] ?? '').replace(HTTP_URL_PATTERN, '').trim(),
      // What several cost together says nothing of each.
      price: names.length > 1 ? '' : priceIn(cells, columns),
      person: isOfPeople ? head.cells[at] : person,
      isDoubtful: filled.some((cell) => /^(?:received|party expense|extra expenses)$/i.test(cell)),
    }))
  })
}

/** What a gift should cost; where nobody wrote that, what was paid. */
function priceIn(cells: readonly string[], columns: readonly Column[]) {
  const prices = (['price', 'budget', 'paid'] as const).flatMap((kind) =>
    columns.flatMap((column, at) => (column === kind ? amountIn(cells[at]) : [])),
  )
  return prices.find((price) => Number(price) > 0) ?? ''
}

/** A column of prices needs no signs. */
const amountIn = (cell = '') => (/^[\d.,]+$/.test(cell) ? parseSharedPrice(`£${cell}`) : onlyPrice(cell))

const isText = (cell = '') => /\p{L}/u.test(cell)
