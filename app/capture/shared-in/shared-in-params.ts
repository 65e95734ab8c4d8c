import { text } from '~/app/core/routes/search-rules'

/** What another app, the browser or the clipboard hands over in an address. */
export const sharedInParams = {
  title: text,
  text,
  url: text,
  /** Names what the phone app kept for this tab, where an address is too small for it. */
  nativeShareKey: text,
}
