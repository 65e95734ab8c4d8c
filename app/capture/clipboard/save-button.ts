import { publicConfig } from '~/app/core/configuration/public-config'

/** A bookmark that sends the page somebody is looking at to quick capture, in a tab of its own. */
export function buildSaveButtonBookmarklet(origin = publicConfig().publicOrigin) {
  const page = JSON.stringify(`${origin.replace(/\/$/, '')}/quick-capture?url=`)
  const address = `${page}+encodeURIComponent(location.href)+"&title="+encodeURIComponent(document.title)+"&source=bookmarklet"`
  return `javascript:(()=>{window.open(${address},"_blank","noopener")})()`
}
