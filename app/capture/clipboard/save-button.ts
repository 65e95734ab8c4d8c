import { getPublicAppOrigin } from '~/app/core/navigation/public-origin'

/** A bookmark that sends the page somebody is looking at to quick capture, in a tab of its own. */
export function buildSaveButtonBookmarklet(origin = getPublicAppOrigin()) {
  const page = JSON.stringify(`${origin.replace(/\/$/, '')}/quick-capture?url=`)
  const address = `${page}+encodeURIComponent(location.href)+"&title="+encodeURIComponent(document.title)+"&source=bookmarklet"`
  return `javascript:(()=>{window.open(${address},"_blank","noopener")})()`
}
