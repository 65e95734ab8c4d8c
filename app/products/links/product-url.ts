import { addressIn } from '~/app/core/navigation/web-address'
import { cutEndMarks } from './cut-end-marks'

/** From "http" to the next blank, quote or bracket. */
export const HTTP_URL_PATTERN = /https?:\/\/[^\s"'<>]+/gi

/**
 * A product's link as everybody writes it the same: without tracking, its parameters in order. Null where it is no web
 * link.
 */
export function canonicaliseProductUrl(text: string) {
  const url = addressIn(cutEndMarks(text))
  if (!url || !/^https?:$/.test(url.protocol)) return null
  const parameters = [...url.searchParams].filter(([name]) => !tracking.test(name))
  parameters.sort(([a, one], [b, other]) => a.localeCompare(b, 'en') || one.localeCompare(other, 'en'))
  url.hash = ''
  url.search = new URLSearchParams(parameters).toString()
  return url.href.replace(/\/$/, '')
}

const tracking = /^(utm_.*|fbclid|gclid|msclkid|gad_source)$/i

/** The different products that a text links to, in its order. */
export function extractProductUrls(text: string, max = 50) {
  const links = new Set<string>()
  for (const [match] of text.matchAll(HTTP_URL_PATTERN)) {
    const link = canonicaliseProductUrl(match)
    if (link) links.add(link)
    if (links.size >= max) break
  }
  return [...links]
}
