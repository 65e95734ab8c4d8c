import { addressIn } from '~/app/core/navigation/web-address'
import { cutText } from '~/app/core/text/cut-text'
import { cutEndMarks } from '~/app/products/links/cut-end-marks'
import { HTTP_URL_PATTERN } from '~/app/products/links/product-url'

/** What another app handed to ours on a phone. Apps differ in where they put the link. */
export interface NativeSharePayload {
  shareId?: string
  title?: string
  subject?: string
  intentTitle?: string
  text?: string
  share?: string
  htmlText?: string
  url?: string
  sharedUrl?: string
  urls?: string[]
  clipTexts?: string[]
  clipHtmlTexts?: string[]
  clipUris?: string[]
  /** Addresses of shared files, such as pictures. */
  streamUris?: string[]
  sharedImageUrl?: string
  /** In milliseconds, as clocks count. */
  receivedAt?: number
}

/** A share cut to what we can keep. */
export function normaliseNativeSharePayload(value: unknown): NativeSharePayload {
  const given = new Map(Object.entries(Object(value)))
  const text = (name: keyof NativeSharePayload, max: number) => limitedText(given.get(name), max)
  const texts = (name: keyof NativeSharePayload, max: number, count = 20) =>
    limitedTextList(given.get(name), count, max)
  const receivedAt = Number(given.get('receivedAt'))
  return {
    shareId: text('shareId', 80),
    title: text('title', 500),
    subject: text('subject', 500),
    intentTitle: text('intentTitle', 500),
    text: text('text', 6000),
    share: text('share', 6000),
    htmlText: text('htmlText', 10_000),
    url: text('url', 6000),
    sharedUrl: text('sharedUrl', 6000),
    urls: texts('urls', 6000),
    clipTexts: texts('clipTexts', 6000),
    clipHtmlTexts: texts('clipHtmlTexts', 10_000),
    clipUris: texts('clipUris', 6000),
    streamUris: texts('streamUris', 3000, 10),
    sharedImageUrl: text('sharedImageUrl', 3000),
    receivedAt: Number.isFinite(receivedAt) && receivedAt > 0 ? receivedAt : undefined,
  }
}

const limitedText = (value: unknown, max: number) =>
  (typeof value === 'string' && cutText(value.trim(), max)) || undefined

function limitedTextList(value: unknown, count: number, max: number) {
  const texts = Array.isArray(value) ? value.flatMap((entry) => limitedText(entry, max) ?? []) : []
  return texts.length > 0 ? texts.slice(0, count) : undefined
}

/** The first link of a share, as it was written; where apps mean to put one comes first. */
export function firstSharedUrl(share: NativeSharePayload | undefined) {
  if (!share) return undefined
  const texts = [
    share.url,
    share.sharedUrl,
    ...(share.urls ?? []),
    ...(share.clipUris ?? []),
    share.text,
    share.share,
    share.htmlText,
    share.subject,
    share.title,
    share.intentTitle,
    ...(share.clipTexts ?? []),
    ...(share.clipHtmlTexts ?? []),
  ]
  return texts
    .map((text) => cutEndMarks(text?.match(HTTP_URL_PATTERN)?.[0] ?? ''))
    .find((link) => addressIn(link))
}

export type ShareIntent = NonNullable<ReturnType<typeof readShareIntent>>

/** What somebody wants to save with a share; null where it holds nothing. */
export function readShareIntent(value: unknown) {
  const payload = normaliseNativeSharePayload(value)
  const title = payload.title ?? payload.subject ?? payload.intentTitle
  const text = payload.text ?? payload.share
  const url = firstSharedUrl(payload)
  const hasImage = !!payload.streamUris || !!payload.sharedImageUrl
  if (!title && !text && !url && !hasImage) return null
  const { urls = [], streamUris = [] } = payload
  const fingerprint = JSON.stringify([url ?? '', title ?? '', text ?? '', ...urls, ...streamUris])
  /** One product; anything else is sorted on the import page. */
  const isOneLink = !!url && !hasImage && urls.length <= 1
  return { title, text, url, hasImage, isOneLink, payload, fingerprint }
}

export interface HandledShare {
  fingerprint: string
  handledAt: number
}

/** Phones tell of one share twice: as what opened the app, and as what arrived. */
export function isRepeatedShare(
  last: HandledShare | null | undefined,
  fingerprint: string,
  now = Date.now(),
  within = 4000,
) {
  const age = now - (last?.handledAt ?? Number.NEGATIVE_INFINITY)
  return last?.fingerprint === fingerprint && age >= 0 && age <= within
}
