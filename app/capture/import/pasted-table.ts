import { csvCells } from '~/app/core/text/csv-cells'
import { extractProductUrls, HTTP_URL_PATTERN } from '~/app/products/links/product-url'
import { onlyPrice, parseSharedPrice } from '../shared-text/shared-price'
import type { IsPerson } from './for-whom'
import type { FoundGift } from './found-gift'
import { type PurchaseInText, purchaseInCell, withoutPurchase } from './purchase-in-text'
import { isSumAlone } from './shop-lines'

interface Row {
  /** The line where it begins. */
  place: number
  cells: string[]
}

/** What a column holds, as its head says. The first that fits counts: "Gift for" names people, "Gift cost" a price. */
const columns = {
  shop: /\b(?:shop|store|retailer|where|from|seller)\b/i,
  bought: /\bstatus\b|^(?:already |date )?(?:bought|purchased|ordered|got|done)(?: it| yet)?\W*$/i,
  paid: /\b(?:paid|spent|actual)\b/i,
  sum: /\b(?:budget|total|limit|est|estimated?)\b/i,
  price: /£|\b(?:prices?|costs?|how much|amount|rrp)\b/i,
  other:
    /\b(?:url|links?|type|code|number|qty|quantity|date|notes?|comments?|size|colou?r|wrapped|delivery|stock|year)\b/i,
  person: /\b(?:who|for|person|people|recipient|destination|child)\b/i,
  gift: /\b(?:gifts?|presents?|ideas?|items?|products?|titles?|what|description)\b/i,
}
const columnCalled = (head: string) =>
  Object.entries(columns).find(([, words]) => words.test(head))?.[0] ?? ''

/** The gifts of a table from a spreadsheet or of a file with commas, with or without its head. Null for another text. */
export function giftsOfTable(text: string, isPerson: IsPerson): FoundGift[] | null {
  const lines = text.replace(/^\ufeff/, '').split('\n')
  for (const separator of ['\t', ';', '|', ',']) {
    const rows = withoutButtons(rowsOf(lines, separator))
    const wide = rows.filter(({ cells }) => cells.length > 1)
    if (wide.length < 2 || wide.length < rows.length / 2) continue
    const head = wide.slice(0, 10).find(({ cells }) => isHead(cells) || arePeople(cells, isPerson))
    // Typed lists have commas, too.
    const isTyped = separator === ',' && /, |£\d+,\d/.test(text.replace(/"[^"]*"/g, ''))
    const columns = columnsOf(wide, head, isPerson)
    if (head || (!isTyped && columns.some((column) => column && column !== 'gift')))
      return giftsIn(rows, columns, isPerson, head)
    // Nothing says what the columns of a spreadsheet are.
    if (separator === '\t')
      return giftsIn(rows, columns.fill('gift'), isPerson).map((gift) => ({ ...gift, isDoubtful: true }))
  }
  return null
}

/** Where quotes make no sense, a line is a row as it stands. */
function rowsOf(lines: readonly string[], separator: string) {
  const rows: Row[] = []
  let end = 0
  for (const [place, line] of lines.entries()) {
    if (place < end || !line.trim()) continue
    let cells = csvCells(line, separator)
    for (end = place + 1; cells === 'unfinished' && end < Math.min(lines.length, place + 20); end++)
      cells = csvCells(lines.slice(place, end + 1).join('\n'), separator)
    if (typeof cells === 'string') [end, cells] = [place + 1, line.split(separator)]
    rows.push({ place, cells: cells.map((cell) => cell.replace(/\s+/g, ' ').trim()) })
  }
  return rows.filter(({ cells }) => cells.some((cell) => /[\p{L}\d£]/u.test(cell)))
}

/** In a copied basket, "Remove item" stands before what the head names. */
function withoutButtons(rows: Row[]) {
  if (!rows.some(({ cells }) => cells[0] && isHead(cells))) return rows
  const isButton = (cell = '') => /^(?:[×✕]|remove\b.*)$/i.test(cell)
  return rows.map(({ place, cells }) => ({ place, cells: cells.slice(isButton(cells[0]) ? 1 : 0) }))
}

function isHead(cells: readonly string[]) {
  const filled = cells.filter(Boolean)
  const known = filled.filter(columnCalled).length
  return known > 1 && known >= filled.length / 2 && !filled.some((cell) => amountIn(cell) || cell.length > 30)
}

/** "Mum, Dad, Sophie" */
const arePeople = (cells: readonly string[], isPerson: IsPerson) => cells.filter(isPerson).length > 1

/** Where no head says what the gifts are, they have the longest names. */
function columnsOf(rows: readonly Row[], head: Row | undefined, isPerson: IsPerson) {
  if (head && arePeople(head.cells, isPerson)) return head.cells.map(() => 'gift')
  const filled = ((head ?? rows[0])?.cells ?? []).map((_, at) =>
    rows.flatMap((row) => (row !== head && row.cells[at]) || []),
  )
  const called = filled.map((cells, at) => {
    if (head) return columnCalled(head.cells[at] ?? '') || (cells.some(isPerson) ? 'person' : '')
    return cells.every(amountIn) ? 'price' : cells.some(isPerson) ? 'person' : ''
  })
  if (called.includes('gift')) return called
  const lengths = filled.map((cells, at) => (called[at] ? 0 : cells.filter(isText).join('').length))
  const gifts = lengths.indexOf(Math.max(1, ...lengths))
  return called.map((column, at) => (at === gifts ? 'gift' : column))
}

function giftsIn(rows: readonly Row[], columns: readonly string[], isPerson: IsPerson, head?: Row) {
  const people = columns.indexOf('person')
  let person = ''
  return rows.flatMap(({ place, cells }): FoundGift[] => {
    const filled = cells.filter(Boolean)
    const text = filled.find(isText)
    if (!text || place === head?.place || isSumAlone(text)) return []
    const isAlone = filled.length === 1
    // The cells of one person are often merged into the first.
    const named = isAlone ? filled.find(isPerson) : cells[people]
    person = named || (people > 0 ? '' : person)
    if (isAlone && named) return []
    const gifts = [...cells.keys()].filter((at) => columns[at] === 'gift' && isText(cells[at]))
    // A title above, or a note below.
    const isBeside = isAlone && (cells.length === 1 || gifts.length === 0 || place < (head?.place ?? 0))
    return (isBeside ? [cells.indexOf(text)] : gifts).map((at) => {
      const written = withoutPurchase((cells[at] ?? '').replace(HTTP_URL_PATTERN, '').trim())
      const purchase = purchaseIn(cells, columns) ?? written.purchase
      return {
        name: written.text,
        // What several cost together says nothing of each.
        price: gifts.length > 1 ? '' : priceIn(cells, columns, purchase),
        purchase,
        // The others may be for somebody else.
        line: gifts.length > 1 ? (cells[at] ?? '') : filled.join(', '),
        place,
        head: head?.place,
        // People may stand above their gifts.
        person: person || (head ?? rows[0])?.cells[at],
        shop: cells[columns.indexOf('shop')],
        url: extractProductUrls(filled.join(' '), 1)[0],
        isDoubtful:
          isBeside ||
          // "Coupon code", "Apply coupon"
          /^\p{L}[^\d£]*$/u.test(cells[columns.indexOf('price')] ?? '') ||
          filled.some((cell) => /^(?:received|party expense|extra expenses)$/i.test(cell)),
      }
    })
  })
}

/** Where no column is about that, what has been paid for is most likely bought. */
function purchaseIn(cells: readonly string[], columns: readonly string[]) {
  const status = columns.indexOf('bought')
  if (status >= 0) return purchaseInCell(cells[status])
  return amountOf('paid', cells, columns) ? 'unclear' : undefined
}

/** What a gift costs; where nobody wrote that, what was planned or paid. What is bought costs what was paid. */
const priceIn = (cells: readonly string[], columns: readonly string[], purchase: PurchaseInText) =>
  (purchase === 'bought' ? ['paid', 'price', 'sum'] : ['price', 'sum', 'paid'])
    .map((kind) => amountOf(kind, cells, columns))
    .find(Boolean) ?? ''

const amountOf = (kind: string, cells: readonly string[], columns: readonly string[]) =>
  cells
    .filter((_, at) => columns[at] === kind)
    .map(amountIn)
    .find((price) => Number(price) > 0)

/** A column of prices needs no signs. Some spreadsheets write "1.250,00". */
function amountIn(cell: string) {
  const amount = cell.replace(/(?<=\d)\.(?=\d{3}\b)/g, '')
  return /^[\d.,]+$/.test(amount) ? parseSharedPrice(`£${amount}`) : onlyPrice(amount)
}

const isText = (cell = '') => /\p{L}/u.test(cell)
