/*
 * Renders whole documents by path and looks for the script's tag in their HTML.
 */
import { expect, test } from 'vitest'
import { documentAt } from '~/tests/document-at'

const affiliateScriptUrl = 'https://affiliate.example/script.js'

test.each([
  '/login',
  '/register',
  '/start',
  '/forgot-password',
  '/reset-password',
  '/auth/callback',
  '/auth/link',
  '/newsletter?confirm=key',
  '/share/key',
  '/Share/key',
  '/join-household/key',
  '/occasion-invite/key',
  '/plan-invite/key',
  '/wishlist-invite/key',
  '/.lovable/oauth/consent?authorization_id=key',
])('the affiliate script never sees %s', async (path) => {
  globalThis.__TOV_PUBLIC_CONFIG__ = { affiliateScriptUrl }
  const script = `<script id="affiliate-script" defer="" src="${affiliateScriptUrl}">`
  // Shows that the tag is written exactly so where it is allowed; otherwise the next check would
  // pass for any misspelling.
  expect((await documentAt('/terms')).html).toContain(script)
  expect((await documentAt(path)).html).not.toContain(script)
})
