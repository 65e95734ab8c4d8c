/** Where a gift idea may have been captured. */
export const CAPTURE_SOURCES = [
  'quick_capture',
  'android_share',
  'ios_share',
  'web_share',
  'clipboard',
  'screenshot',
  'bulk_import',
  'bookmarklet',
  'browser_extension',
  'shared_link',
  'shared_wishlist',
] as const

export type CaptureSource = (typeof CAPTURE_SOURCES)[number]
