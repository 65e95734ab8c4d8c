/*
 * Builds one HTML page on the server from the settings. In the browser, the page's inline script
 * reads a nonce and an action from the address fragment, renders the check, and posts the outcome
 * to the parent window together with both values.
 */
import { service } from '../service'

/** The page that runs the bot check for the Android app, in a frame, and tells it the outcome once. */
export async function nativeBridgePage() {
  const { TURNSTILE_SITE_KEY = '', TURNSTILE_SCRIPT_URL, ANDROID_APP_ORIGIN } = (await service()).settings
  const known = JSON.stringify({ siteKey: TURNSTILE_SITE_KEY, app: ANDROID_APP_ORIGIN }).replaceAll(
    '<',
    '\\u003c',
  )
  const page = `<!doctype html>
<html lang="en-GB">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<meta name="robots" content="noindex">
<title>Security check</title>
<style>body { margin: 8px; display: grid; place-items: center }</style>
<main id="check" aria-label="Security check"></main>
<script>
  const { siteKey, app } = ${known}
  const { nonce, action } = Object.fromEntries(new URLSearchParams(location.hash.slice(1)))
  let told = false
  function tell(outcome) {
    if (!told) parent.postMessage({ type: 'tov:native-turnstile', nonce, action, ...outcome }, app)
    told = true
  }
  const failed = () => tell({ failed: true })
  function check() {
    try {
      turnstile.render('#check', {
        sitekey: siteKey, action, theme: 'auto', appearance: 'interaction-only', size: 'flexible',
        callback: (token) => tell({ token }), 'error-callback': failed, 'expired-callback': failed,
      })
    } catch { failed() }
  }
</script>
<script src="${escaped(TURNSTILE_SCRIPT_URL)}" onload="check()" onerror="failed()"></script>
</html>`
  // The frame-ancestors rule lets a browser show this page inside the app's origin and no other.
  return new Response(page, {
    headers: {
      'content-type': 'text/html; charset=utf-8',
      'content-security-policy': `frame-ancestors ${ANDROID_APP_ORIGIN}`,
      'cache-control': 'no-cache',
    },
  })
}

/**
 * Ampersands go first: in the other order, a quote turned into &quot; would become &amp;quot;.
 */
const escaped = (address: string) => address.replaceAll('&', '&amp;').replaceAll('"', '&quot;')
