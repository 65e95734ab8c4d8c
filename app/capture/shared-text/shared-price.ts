/**
 * The first price in pounds that a text names, as a plain decimal number. Prices count only with their sign, so that no
 * size or year becomes one.
 */
export function parseSharedPrice(text: string) {
  const [, written = ''] = text.match(GBP_PRICE_PATTERN) ?? []
  const isInThousands = /,\d{3}/.test(written)
  const price = Number(isInThousands ? written.replaceAll(',', '') : written.replace(',', '.'))
  return written && Number.isSafeInteger(Math.trunc(price)) ? String(price) : ''
}

export const GBP_PRICE_PATTERN = /(?:£|GBP)\s?(\d{1,3}(?:,\d{3})+(?!\d)(?:\.\d{1,2})?|\d+(?:[.,]\d{1,2})?)/i

export const everyPrice = new RegExp(GBP_PRICE_PATTERN.source, 'gi')

/** "£2.50/100g", "£136 per 100ml" */
const unitPrice = new RegExp(
  `${GBP_PRICE_PATTERN.source}\\s?(?:/\\s?|per\\s(?=\\d|month)|a\\s(?=month))\\d*\\s?\\w+`,
  'gi',
)

/** Two prices, such as a range, leave open which it is, unless one of them is over. */
export function onlyPrice(text: string) {
  const prices = new Set(text.replace(formerPrice, ' ').match(everyPrice)?.map(parseSharedPrice))
  const [price = ''] = prices
  return prices.size === 1 && !rangePattern.test(text) ? price : ''
}

/** What it cost, what that saves, or what it costs others or in another size. */
export const formerPrice = new RegExp(
  `\\b(?:was|rrp|before|saved?)\\W{0,3}${GBP_PRICE_PATTERN.source}|${unitPrice.source}|${GBP_PRICE_PATTERN.source}\\s(?:ex\\w*\\.?\\svat|when\\b)|(?<=£.{0,99})\\b\\d+\\s?[a-z]{1,2}\\s${GBP_PRICE_PATTERN.source}`,
  'gi',
)
const rangePattern = /£\s?\d[\d.,]*\s?(?:-|–|to)\s?£?\d(?!\d*%)/i
