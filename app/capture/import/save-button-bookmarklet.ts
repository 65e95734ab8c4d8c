import { getPublicAppOrigin } from '~/app/core/navigation/public-origin'

/** The address of a bookmark that opens the page somebody is on in quick capture. */
export function buildSaveButtonBookmarklet(origin = getPublicAppOrigin()) {
  const page = `${origin.replace(/\/$/, '')}/quick-capture`
  const address = `${JSON.stringify(`${page}?url=`)}+encodeURIComponent(location.href)+"&title="+encodeURIComponent(document.title)+"&source=bookmarklet"`
  return `javascript:(()=>{window.open(${address},"_blank")})()`
}
