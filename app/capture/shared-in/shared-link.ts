import { publicConfig } from '~/app/core/configuration/public-config'
import { cutText } from '~/app/core/text/cut-text'
import { isShareCaptureSource } from '~/app/planning/gifts/capture-source'
import { hostOfUrl, isHostWithin } from '~/app/planning/shops/host-of'

/** The first match counts, so it remembers no place. */
const SHARED_URL_PATTERN = /https?:\/\/[^\s"'<>]+/i
const SHARE_FILLER_PATTERN = /^(check\s+this\s+out(\s+at\s+[^.!?]+)?|take\s+a\s+look(\s+at\s+this)?)[.!]?$/i

type Text = string | null | undefined

/** The link that was shared, as it was written; null when there is none or it is broken. */
export function pickSharedLink(link: Text, text: Text) {
  const candidate = link?.trim() || text?.match(SHARED_URL_PATTERN)?.[0]
  if (!candidate || !URL.canParse(candidate)) return null
  return /^https?:$/.test(new URL(candidate).protocol) ? candidate : null
}

/** The link of a share where it can be opened safely; where the one given can't, the first one of its text. */
export const getSafeSharedUrl = (link: Text, text: Text) =>
  [pickSharedLink(link, ''), pickSharedLink('', text)].find(isSafe) ?? null

function isSafe(link: string | null) {
  if (!link || link.length > 6000 || /\s|\p{Cc}/u.test(link)) return false
  const { hostname, username, password } = new URL(link)
  return !!hostname && !username && !password
}

/** What a share is called, without its link and without phrases such as "Check this out!". */
export const cleanShareTitle = (title: Text, text: Text) =>
  [title, text].map((words) => cleanShareText(words, 240)).find((words) => words && !isFiller(words)) ?? ''

export function cleanShareDescription(text: Text, title: string) {
  const description = cleanShareText(text, 2000)
  return description === title || isFiller(description) ? '' : description
}

const cleanShareText = (text: Text, max: number) =>
  cutText((text ?? '').replace(SHARED_URL_PATTERN, ' ').replace(/\s+/g, ' ').trim(), max)

const isFiller = (text: string) => SHARE_FILLER_PATTERN.test(text)

/** The product's name as many shops write it at the end of its link; empty where there is none. */
export function guessProductNameFromUrl(link: string) {
  if (!URL.canParse(link)) return ''
  const { protocol, username, password, pathname } = new URL(link)
  if (!/^https?:$/.test(protocol) || username || password || isAffiliateLink(link)) return ''
  const name = decoded(pathname.match(/\/(?:products?|items?|listing|pdp)\/([^/]+)\/?$/i)?.[1] ?? '')
  if (name.length > 160 || !/^[a-z\d]+([-_][a-z\d]+)+$/i.test(name)) return ''
  const words = name.split(/[-_]/).map((word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase())
  return cutText(words.join(' '), 120)
}

function decoded(segment: string) {
  try {
    return decodeURIComponent(segment)
  } catch {
    return ''
  }
}

/** Such links name the network's page, not the shop's. */
const isAffiliateLink = (link: string) =>
  publicConfig().affiliateHosts?.some((host) => isHostWithin(hostOfUrl(link), host)) ?? false

interface Shared {
  source: string
  flow?: 'shop'
  /** Somebody said already that it is a gift. */
  chosenGift: boolean
  hasImage: boolean
  isBatch: boolean
  explicitGiftContext: boolean
  url?: string
  text?: string
}

/** Whether a share may be an event as well as a gift, so that it is worth a question. */
export const shouldOfferShareChoice = (share: Shared) =>
  isShareCaptureSource(share.source) &&
  !(share.flow || share.chosenGift || share.hasImage || share.isBatch || share.explicitGiftContext) &&
  getSafeSharedUrl(share.url, share.text) !== null
