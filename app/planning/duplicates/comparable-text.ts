/*
 * Brings links and titles into a plain form in which equal text counts as the same gift. Nothing,
 * null and blank all become an empty string, which callers must not take for a match.
 */
import { addressIn } from '~/app/core/navigation/web-address'

/** A link without what shops and mails hang on it. */
export function normaliseDuplicateUrl(link: string | null | undefined) {
  const text = link?.trim() ?? ''
  const address = addressIn(text)
  return (address ? withoutTracking(address) : text).replace(/\/$/, '').toLowerCase()
}

function withoutTracking(address: URL) {
  // Compared without regard to case: "FBCLID" goes, while "id" stays, since it may name the
  // product.
  const isOwn = ([name]: [string, string]) => !/^(utm_.*|fbclid|gclid|msclkid)$/i.test(name)
  address.hash = ''
  // Written anew in any case: "%20" and "+" say the same.
  address.search = new URLSearchParams([...address.searchParams].filter(isOwn)).toString()
  return address.href
}

export const normaliseDuplicateTitle = (text: string | null | undefined) =>
  (text ?? '')
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, ' ')
    .trim()

/**
 * "The LEGO Set!" leaves just "lego".
 */
export const duplicateTitleTokens = (text: string | null | undefined) =>
  normaliseDuplicateTitle(text)
    .split(' ')
    .filter((word) => word.length > 2 && !['the', 'and', 'with', 'for', 'gift', 'set'].includes(word))
