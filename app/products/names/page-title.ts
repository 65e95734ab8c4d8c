import { sentencePattern } from '~/app/core/text/sentence'
import { plain, wordsOf } from './plain-words'
import { withoutShop } from './without-shop'

interface Known {
  /** What came with the share. */
  shared: string
  /** What the link says. */
  inLink: string
  shop: string
}

interface Page {
  isPriced: boolean
  /** Its title stands on it as the name of one thing. */
  isForOne: boolean
}

/**
 * What a product is called whose page has no data of its own; empty where the page isn't about one. Pages that are built
 * in the browser have only their shop's name or slogan, and others want people to wait, agree or sign in.
 */
export function nameByTitle(title: string, known: Known, { isPriced, isForOne }: Page) {
  const isKnown = !!(known.shared || known.inLink)
  const isAbout = isAboutProduct(title, known) && (isKnown || isPriced || isForOne)
  if (!isAbout && !isPriced) return ''
  if (known.shared) return tidied(known, isAbout ? title : '')
  return isAbout ? title : known.inLink || (isShop(title, known.shop) ? '' : title)
}

function isAboutProduct(title: string, { shared, inLink, shop }: Known) {
  if (!title || plain(title) === plain(shop)) return false
  const known = withoutShop(shared, shop) || inLink
  if (known) return haveMuchInCommon(title, known)
  return title
    .split(/(?<!\s)\s+[|:–—-]\s+/)
    .some((part) => !isShop(part, shop) && !sentencePattern.test(part) && !placeholder.test(part))
}

/** A shared name without what was added behind it. A title never replaces it. */
function tidied({ shared, shop }: Known, title: string) {
  const rest = title && shared.startsWith(title) ? shared.slice(title.length) : ''
  return /^\s+[|:–—-]\s/.test(rest) ? title : withoutShop(shared, shop)
}

const isShop = (text: string, shop: string) => !!shop && plain(text).startsWith(plain(shop))

function haveMuchInCommon(one: string, other: string) {
  const [words, others] = [new Set(wordsOf(one)), new Set(wordsOf(other))]
  const common = [...words].filter((word) => others.has(word)).length
  return common > 0 && common >= Math.min(words.size, others.size) / 2
}

const placeholder = /^(loading|home|sign in|log ?in|(page )?not found|404|error|welcome|untitled)\b/i
