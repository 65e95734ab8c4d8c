import { everyPrice, onlyPrice } from '../shared-text/shared-price'
import type { FoundGift } from './found-gift'
import { isSum } from './shop-lines'

/** The rows of a table or a file with commas, without its head; none where a text is something else. */
export function rowsOfTable(text: string): FoundGift[] {
  const lines = text.split(/\r?\n/).filter((line) => /[\p{L}\d]/u.test(line))
  const separator = separators.find(
    (one) => lines.filter((line) => one.test(line)).length > Math.max(1, lines.length * 0.6),
  )
  if (!separator) return []
  const rows = lines
    .filter((line) => separator.test(line))
    .map((line) => line.replace(/^[\s|"]+|[\s|"]+$/g, '').split(separator))
  const [head = [], ...others] = rows
  const hasHead = !head.some(hasDigit) && others.every((row) => row.some(hasDigit))
  const place = hasHead ? head.findIndex((cell) => namesGifts.test(cell)) : -1
  return (hasHead ? others : rows)
    .filter(([first]) => !isSum(first))
    .map((row) => {
      const texts = row.filter((cell) => /\p{L}/u.test(cell.replace(everyPrice, '')))
      const line = row.filter(Boolean).join(', ')
      return { name: row[place] || texts.join(', '), price: onlyPrice(line), line }
    })
}

const separators = [/\t+/, /\s*\|\s*/, /"\s*[,;]\s*"/, /\s*;\s*/]
const hasDigit = (cell: string) => /\d/.test(cell)
const namesGifts = /^(?:gifts?|presents?|ideas?|items?|products?|what|description)$/i
