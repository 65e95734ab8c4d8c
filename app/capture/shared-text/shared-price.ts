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
