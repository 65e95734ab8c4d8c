import { publicConfig } from '~/app/core/configuration/public-config'
import { tabStorage } from '~/app/core/device-storage/device-storage'
import { getPublicAppOrigin } from '~/app/core/navigation/public-origin'
import { addressIn } from '~/app/core/navigation/web-address'
import { extractProductUrls } from '~/app/products/links/product-url'

/** The link that this tab offered last, whatever the answer was. */
export const LAST_CLIPBOARD_PROMPT_KEY = 'tovera:last-clipboard-import-prompt'

/** The product link on the clipboard; null where it was offered before, or can't be read without asking. */
export async function copiedProductLink() {
  if (!(await canReadClipboardSilently())) return null
  const copied = await navigator.clipboard.readText().catch(() => '')
  const [link] = extractProductUrls(copied, 1)
  if (!link || isOurs(link) || link === tabStorage.read(LAST_CLIPBOARD_PROMPT_KEY)) return null
  return link
}

/** An invitation or a page of ours, copied to be sent to somebody. */
function isOurs(link: string) {
  const { publicOrigin, wwwOrigin } = publicConfig()
  return [getPublicAppOrigin(), publicOrigin, wwwOrigin].includes(addressIn(link)?.origin)
}

async function canReadClipboardSilently() {
  try {
    // Browsers know this name, their types don't.
    const name = 'clipboard-read' as PermissionName
    return !!navigator.clipboard.readText && (await navigator.permissions.query({ name })).state === 'granted'
  } catch {
    return false
  }
}
