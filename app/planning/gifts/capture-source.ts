/*
 * Keeps the way a gift idea was captured as one prefixed tag among its other tags, and reads it
 * back. Writing removes earlier source tags before adding the new one; reading strips the prefix
 * and accepts only a source listed in the table, which also supplies the label and description.
 */
import type { ItemStatus } from '../records'
import type { CaptureSource } from './capture-sources'
import { GIFT_INBOX_TAG, unique } from './tags'

/** What people read about each. */
const sources: Record<CaptureSource, [label: string, description: string]> = {
  quick_capture: ['Quick capture', 'Captured directly in Tovera'],
  android_share: ['Android share', 'Shared from another Android app'],
  ios_share: ['iOS share', 'Shared from another iPhone or iPad app'],
  web_share: ['Shared to app', 'Shared from another app or installed web app'],
  clipboard: ['Clipboard', 'Imported from your clipboard'],
  screenshot: ['Screenshot / photo', 'Imported from a screenshot or photo'],
  bulk_import: ['Bulk import', 'Imported as part of a batch'],
  bookmarklet: ['Desktop save button', 'Saved with the desktop browser button'],
  browser_extension: ['Browser extension', 'Saved with the Tovera browser extension'],
  shared_link: ['Shared product link', 'Imported from a product link'],
  shared_wishlist: ['Shared wishlist', 'Privately imported from a shared Personal Wishlist'],
}

/**
 * Written and read with the same prefix: tags already saved would no longer be recognised if it
 * changed.
 */
const CAPTURE_SOURCE_TAG_PREFIX = 'capture_source:'

/**
 * `Object.hasOwn` turns down inherited names such as `toString`, which an `in` test would accept.
 */
const isCaptureSource = (value: unknown): value is CaptureSource =>
  typeof value === 'string' && Object.hasOwn(sources, value)

export const isShareCaptureSource = (source: unknown) =>
  ['android_share', 'ios_share', 'web_share', 'shared_link'].some((share) => share === source)

export const captureSourceLabel = (source: unknown) => (isCaptureSource(source) ? sources[source][0] : null)

export const captureSourceDescription = (source: unknown) =>
  isCaptureSource(source) ? sources[source][1] : null

const captureSourceTag = (source: string) => CAPTURE_SOURCE_TAG_PREFIX + source

export function captureSourceFromTags(tags: readonly string[] | null | undefined) {
  // `capture_source:clipboard` loses its 15 leading characters and becomes `clipboard`. The first
  // such tag decides; an unknown source, like no tag at all, gives null.
  const source = tags?.find(isCaptureSourceTag)?.slice(CAPTURE_SOURCE_TAG_PREFIX.length)
  return isCaptureSource(source) ? source : null
}

export function setCaptureSourceTag(tags: readonly string[] | null | undefined, source?: string | null) {
  // Dropping the old source first leaves at most one. Without a new source this simply removes it.
  const others = (tags ?? []).filter((tag) => !isCaptureSourceTag(tag))
  return unique(source ? [...others, captureSourceTag(source)] : others)
}

/** The tags of a new idea. One without a person waits in the inbox, unless it is bought already. */
export const captureTags = (personId: string | null, status: ItemStatus, source: CaptureSource) =>
  setCaptureSourceTag(personId || status === 'bought' ? [] : [GIFT_INBOX_TAG], source)

const isCaptureSourceTag = (tag: string) => tag.startsWith(CAPTURE_SOURCE_TAG_PREFIX)
