/*
 * Finds a product's name in text that was shared or taken from a shop's page. One way cleans a
 * whole shared sentence into a name; the other scores the lines of a page and keeps the best. Both
 * drop links and a price before they judge what is left, and trim stray punctuation from its ends.
 * Both answer with an empty string when nothing usable remains.
 */
import { collapseWhitespace } from '~/app/core/text/collapse-whitespace'
import { cutText } from '~/app/core/text/cut-text'
import { HTTP_URL_PATTERN } from '~/app/products/links/product-url'
import { leadIn } from '~/app/products/names/share-title'
import { GBP_PRICE_PATTERN } from './shared-price'
import { RETAILER_PHRASE_PATTERN } from './shared-retailer'
import { splitTextLines } from './text-lines'

const longestTitle = 240

/** What a shared sentence calls the product, without its link, price and shop. */
export function cleanSharedTitle(text: string) {
  const title = withoutPrice(splitTextLines(text).join('\n')).replace(RETAILER_PHRASE_PATTERN, ' ')
  const name = trimSeparators(
    collapseWhitespace(title.replace(leadIn, '').replace(fillerPattern, ' '), title.length),
  )
  // Leftovers without a letter or digit, such as a lone emoji, count as no title.
  return /[\p{L}\d]/u.test(name) ? cutText(name, longestTitle) : ''
}

const fillerPattern = /\b(?:look at this|check this out|shared from|product|item)\b[:.!\s-]*/gi

/** The line of a shop's page that most likely names the product. */
export function pickBestTitleLine(text: string) {
  let best = { title: '', score: Number.NEGATIVE_INFINITY }
  for (const [position, line] of splitTextLines(text).entries()) {
    const title = trimSeparators(collapseWhitespace(withoutPrice(line), line.length))
    const score = scoreOf(title, position)
    // Only a strictly higher score wins, so of two equal lines the upper one stays.
    if (isTitle(title) && score > best.score) best = { title, score }
  }
  return best.title
}

export const isTitle = (line: string) =>
  line.length >= 3 &&
  line.length <= longestTitle &&
  /[a-z]/i.test(line) &&
  !noiseLinePattern.test(line) &&
  !ratingLinePattern.test(line)

const noiseLinePattern =
  /^(?:add to (?:basket|cart)|buy now|(?:free )?delivery|(?:in|out of) stock|save|sponsored|reviews?|rating|quantity|share|wishlist|search|back|home|menu|basket|cart|prime|returns?|rrp|dispatch(?:ed)?|sold by)\b/i

const ratingLinePattern = /^(?:\d(?:[.,]\d)?\s*(?:\/\s*5|out of 5|star|[★☆])|[★☆]{2})/i

/** Names are long, stand near the top and often hold a number. */
function scoreOf(line: string, position: number) {
  const { length } = line
  const isUsualLength = length >= 8 && length <= 120
  // A line of 30 characters with a digit, third from the top (position 2), scores 30 + 35 + 4 - 3
  // = 66. Its place costs at most 18.
  return (
    Math.min(length, 120) +
    (isUsualLength ? 35 : 0) +
    (/\d/.test(line) ? 4 : 0) -
    Math.min(position, 12) * 1.5
  )
}

/**
 * The price pattern has no g flag, so only the first price goes; a second one stays in the text.
 */
const withoutPrice = (text: string) =>
  text
    .replace(HTTP_URL_PATTERN, ' ')
    .replace(
      new RegExp(
        `(?:\\b(?:for|from|about|around|approx|only|up to|max|was|between)\\s)?${GBP_PRICE_PATTERN.source}(?:-?ish\\b|\\s?[-–]\\s?£?\\d+\\b|\\s(?:each|apiece)\\b)?`,
        'i',
      ),
      ' ',
    )
    // "Kite (£10)" and "Kite (£10, Argos)" leave a bracket behind.
    .replace(/\( {1,3}(?:, ?|\))/g, (rest) => (rest.endsWith(')') ? ' ' : '('))

function trimSeparators(text: string) {
  const isSeparator = (at: number) => ' ,:;|–—-'.includes(text.charAt(at))
  let [start, end] = [0, text.length]
  while (start < end && isSeparator(start)) start++
  while (end > start && isSeparator(end - 1)) end--
  return text.slice(start, end)
}
