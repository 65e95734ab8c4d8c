import { csvCells } from '~/app/core/text/csv-cells'
import { extractProductUrls, HTTP_URL_PATTERN } from '~/app/products/links/product-url'
import { onlyPrice } from '../shared-text/shared-price'
import type { IsPerson } from './for-whom'
import type { FoundGift } from './found-gift'
import { purchaseInCell, withoutPurchase } from './purchase-in-text'
import { isSumAlone } from './shop-lines'

/** What a column holds, as its head says. The first that fits counts: "Gift for" names people, "Gift cost" a price. */
const columnWords = {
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
  Object.entries(columnWords).find(([, words]) => words.test(head))?.[0] ?? ''

/** The gifts of a table from a spreadsheet or of a file with commas, with or without its head. Null for another text. */
export function giftsOfTable(text: string, isPerson: IsPerson): FoundGift[] | null {
  for (const separator of ['\t', ';', '|', ',']) {
    const rows = rowsOf(text, separator)
    const wide = rows.filter(({ cells }) => cells.length > 1)
    if (wide.length < 2 || wide.length < rows.length / 2) continue
    const head = wide.slice(0, 10).find(({ cells }) => isHead(cells) || arePeople(cells, isPerson))
    // In a copied basket, "Remove item" stands before what the head names.
    const buttons = rows.filter(({ cells }) => head?.cells[0] && buttonPattern.test(cells[0] ?? ''))
    for (const { cells } of buttons) cells.shift()
    const below = wide.filter((row) => row !== head)
    const columns = columnsOf(below, head?.cells, isPerson)
    // Typed lists have commas, too.
    const isTyped = separator === ',' && /, |£\d+,\d/.test(text.replace(/"[^"]*"/g, ''))
    const isKnown = head || (!isTyped && columns.some((column) => column && column !== 'gift'))
    // Whatever a spreadsheet holds may be a gift.
    if (isKnown || separator === '\t') return giftsIn(rows, isKnown ? columns : [], isPerson, head)
  }
  return null
}

/** Where quotes make no sense, a line is a row as it stands. */
function rowsOf(text: string, separator: string) {
  let next = 0
  const lines = text.replace(/^\ufeff/, '').replace(quotedCell, (cell) => cell.replaceAll('\n', '\v'))
  const rows = lines.split('\n').map((line) => {
    const place = next
    next += line.split('\v').length
    const cells = csvCells(line, separator)
    const written = typeof cells === 'string' ? line.split(separator) : cells
    return { place, cells: written.map((cell) => cell.replace(/\s+/g, ' ').trim()) }
  })
  return rows.filter(({ cells }) => cells.some((cell) => /[\p{L}\d£]/u.test(cell)))
}

type Row = ReturnType<typeof rowsOf>[number]
/** No longer than a note, so that two stray quotes don't take in all that is between them. */
const quotedCell = /(?<![^\t;|,\n])"(?:[^"]|""){0,999}"(?![^\t;|,\r\n])/g
const buttonPattern = /^(?:[×✕]|remove\b.*)$/i

function isHead(cells: readonly string[]) {
  const known = cells.filter(columnCalled).length
  const isEntry = cells.some((cell) => isAmount(cell) || isLink(cell) || cell.length > 30)
  return known > 1 && known >= cells.filter(Boolean).length / 2 && !isEntry
}

/** "Mum, Dad, Sophie" */
const arePeople = (cells: readonly string[], isPerson: IsPerson) => cells.filter(isPerson).length > 1

/** Where no head says what the gifts are, they have the longest names. */
function columnsOf(rows: readonly Row[], head: readonly string[] | undefined, isPerson: IsPerson) {
  if (head && arePeople(head, isPerson)) return head.map(() => 'gift')
  const filled = (head ?? rows[0]?.cells ?? []).map((): string[] => [])
  for (const [at, cell] of rows.flatMap(({ cells }) => [...cells.entries()])) if (cell) filled[at]?.push(cell)
  const called = filled.map((cells, at) => {
    const named = columnCalled(head?.[at] ?? '')
    if (named || cells.every((cell) => isLink(cell))) return named || 'other'
    if (cells.some(isPerson)) return 'person'
    return !head && cells.every(isAmount) ? 'price' : ''
  })
  const lengths = filled.map((cells, at) => (called[at] ? 0 : cells.filter(isText).join('').length))
  const longest = lengths.indexOf(Math.max(1, ...lengths))
  return called.includes('gift') ? called : called.map((column, at) => (at === longest ? 'gift' : column))
}

function giftsIn(rows: readonly Row[], columns: readonly string[], isPerson: IsPerson, head?: Row) {
  const [people, status] = [columns.indexOf('person'), columns.indexOf('bought')]
  let person = ''
  return rows.flatMap(({ place, cells }): FoundGift[] => {
    const filled = cells.filter(Boolean)
    const text = filled.find(isText)
    if (!text || place === head?.place || isSumAlone(text)) return []
    const called = (column: string) => cells.filter((_, at) => columns[at] === column)
    const isAlone = filled.length === 1
    const named = isAlone ? filled.find(isPerson) : called('person')[0]
    // The cells of one person are often merged into the first.
    person = named || (people > 0 ? '' : person)
    if (isAlone && named) return []
    // A link may stand for a gift without a name.
    const isNamed = called('gift').some(isText)
    const isGift = (at: number) => (isNamed ? columns[at] === 'gift' : isLink(cells[at]))
    const isOpen = isAlone || columns.length === 0
    const gifts = [...cells.entries()].filter(([at, cell]) => isText(cell) && (isOpen || isGift(at)))
    // A title above, or a note below.
    const isBeside = isAlone && (cells.length === 1 || place < (head?.place ?? 0))
    // "Coupon code", "Apply coupon"
    const isUnpriced = /^\p{L}[^\d£]*$/u.test(called('price')[0] ?? '')
    const isOther = filled.some((cell) => /^(?:received|party expense|extra expenses)$/i.test(cell))
    const [shop] = called('shop')
    // Where no column says what is bought, it is most likely what has been paid for.
    const isPaid = status < 0 && called('paid').map(amountIn).some(Number)
    const known = isPaid ? 'unclear' : purchaseInCell(cells[status])
    return gifts.map(([at, cell]) => {
      // What stands beside several gifts may be about another one.
      const line = gifts.length > 1 ? cell : filled.join(', ')
      const written = withoutPurchase(cell.replace(HTTP_URL_PATTERN, '').trim())
      const purchase = known ?? written.purchase
      const prices = purchase === 'bought' ? ['paid', 'price', 'sum'] : ['price', 'sum', 'paid']
      return {
        name: written.text,
        price: gifts.length > 1 ? '' : (prices.flatMap(called).map(amountIn).find(Number) ?? ''),
        purchase,
        line,
        place,
        head: head?.place,
        // People may stand above their gifts.
        person: person || (head ?? rows[0])?.cells[at],
        shop,
        url: extractProductUrls(line, 1)[0],
        isDoubtful: isBeside || isUnpriced || isOther || !isGift(at),
      }
    })
  })
}

/** A column of prices needs no signs. Some spreadsheets write "1.250,00". */
const amountIn = (cell: string) =>
  onlyPrice(cell.replace(/(?<=\d)\.(?=\d{3}\b)/g, '').replace(/^[\d.,]+$/, '£$&'))

const isText = (cell: string) => /\p{L}/u.test(cell)
const isAmount = (cell: string) => /^[\d.,]+$|£\s?\d/.test(cell)
const isLink = (cell = '') => /^https?:/i.test(cell)
