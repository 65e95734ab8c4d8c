import { authRedirectOrigin } from '~/app/core/navigation/public-origin'

/** A bookmark that sends the page somebody is looking at to quick capture, in a new tab where they are signed in. */
export function buildSaveButtonBookmarklet(origin = authRedirectOrigin()) {
  const page = JSON.stringify(`${origin.replace(/\/$/, '')}/quick-capture?url=`)
  const address = `${page}+encodeURIComponent(location.href)+"&title="+encodeURIComponent(document.title)+"&source=bookmarklet"`
  return `javascript:(()=>{window.open(${address},"_blank","noopener")})()`
}
