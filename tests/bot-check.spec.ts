/*
 * Checks that a bot check's token reaches whoever needs it: the request that starts a guest, or an
 * app page that embeds the bridge in a frame. The vendor's script is replaced by a local one whose
 * token is the action plus ":good", so each expected value also shows which action was asked for.
 */
import { contentPolicy } from '~/server/http/security-headers'
import { readSettings } from '~/server/settings'
import { expect, test } from './test'

const settings = readSettings({
  TURNSTILE_SITE_KEY: 'key',
  AFFILIATE_SCRIPT_URL: 'http://affiliate.localhost/script.js',
})

test.beforeEach(({ page }) =>
  page.route('https://challenges.cloudflare.com/**', (route) =>
    route.fulfill({ path: 'tests/bot-check-vendor.js' }),
  ),
)

test('a guest starts with the token of a bot check', async ({ page }) => {
  await page.addInitScript('globalThis.__TOV_PUBLIC_CONFIG__ = { turnstileSiteKey: "key" }')
  // As from a server where the bot check is set up.
  await page.route('/christmas', async (route) => {
    const response = await route.fetch()
    const headers = response.headers()
    const [nonce = ''] = headers['content-security-policy']?.match(/(?<='nonce-)[^']+/) ?? []
    // Built around the nonce this response already carries, since the inline scripts in its body
    // are marked with that one.
    const policy = contentPolicy(settings, nonce)
    await route.fulfill({ response, headers: { ...headers, 'content-security-policy': policy } })
  })
  // Waiting begins before the navigation, or the request could pass unnoticed.
  const asked = page.waitForRequest('**/auth/guest')
  await page.goto('/christmas')
  expect((await asked).postDataJSON()).toEqual({ captchaToken: 'guest-start:good' })
})

test('the Android app gets its token from a page of the public site, in a frame', async ({
  page,
  request,
}) => {
  const bridge = 'https://tovera.test/__turnstile/native-bridge'
  // The browser keeps the public address, while the content comes from the tested server.
  await page.route(bridge, async (route) =>
    route.fulfill({ response: await request.get(new URL(bridge).pathname) }),
  )
  const app = `<p></p>
    <script>addEventListener('message', ({ data }) => document.querySelector('p').append(JSON.stringify(data)))</script>
    <iframe src="${bridge}#nonce=once&action=auth-login"></iframe>`
  await page.route('https://localhost/', (route) => route.fulfill({ contentType: 'text/html', body: app }))
  await page.goto('https://localhost/')
  await expect(page.locator('p')).toHaveText(
    '{"type":"tov:native-turnstile","nonce":"once","action":"auth-login","token":"auth-login:good"}',
  )
})
