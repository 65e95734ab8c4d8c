import { everyPrice, onlyPrice } from '../shared-text/shared-price'
import type { FoundGift } from './found-gift'
import { isSumAlone, isTotal } from './shop-lines'

/**
 * The rows of a table or a file with commas, without its head and its sums. Null where a text is something else, and none
 * where it is open which column names the gifts.
 */
export function rowsOfTable(text: string): FoundGift[] | null {
  const lines = text.split(/\r?\n/).filter((line) => /[\p{L}\d]/u.test(line))
  const separator = separators.find(
    (one) => lines.filter((line) => one.test(line)).length > Math.max(1, lines.length * 0.6),
  )
  if (!separator) return null
  const [head = [], ...others] = lines
    .filter((line) => separator.test(line))
    .map((line) => line.replace(/^[\s|"]+|(?<![\s|"])[\s|"]+$/g, '').split(separator))
    .map((row) => row.map((cell) => cell.trim()))
  const hasHead = head.some((cell) => namesGifts.test(cell) || saysMore.test(cell))
  const end = others.findIndex(([first]) => isTotal(first))
  const rows = [...(hasHead ? [] : [head]), ...others.slice(0, end < 0 ? undefined : end)].filter(
    ([first]) => !isSumAlone(first),
  )
  const place = hasHead ? columnOfNames(head, rows) : null
  // In one that compares things, each has a column.
  if (place === undefined || rows.some(([first = '']) => saysMore.test(first))) return []
  return rows.flatMap((row) => {
    const name = place === null ? row.filter(isText).join(', ') : (row[place] ?? '')
    const line = row.filter(Boolean).join(', ')
    return name ? { name, price: onlyPrice(line), line } : []
  })
}

/** The one that says so, or the only one with words in it. */
function columnOfNames(head: string[], rows: string[][]) {
  const named = head.findIndex((cell) => namesGifts.test(cell))
  if (named >= 0) return named
  const [only, ...more] = head.flatMap((_, place) => (rows.some((row) => isText(row[place])) ? [place] : []))
  return more.length === 0 && only !== undefined && !saysMore.test(head[only] ?? '') ? only : undefined
}

const separators = [/\t/, /\|/, /"\s*[,;]\s*"/, /;/, /,(?!\s|\d{3}\b)/]
const isText = (cell = '') => /\p{L}/u.test(cell.replace(everyPrice, ''))
const namesGifts = /^\W*(?:gifts?|presents?|ideas?|items?|products?|what|description)\W*$/i
/** Heads of the other columns. */
const saysMore = /^\W*(?:price|cost|how much|amount|who|for|person|shop|store)\W*$/i
