/*
 * Checks where installing is offered and whether the Android download appears, by faking the
 * globals that the code reads.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { documentAt } from '~/tests/document-at'
import { canShowInstallSection } from './can-show-install-section'

afterEach(() => {
  vi.unstubAllGlobals()
  // Set by plain assignment in a test below, so unstubAllGlobals does not know of it and it has to
  // be cleared by hand.
  globalThis.__TOV_PUBLIC_CONFIG__ = undefined
})

test.each<[place: string, can: boolean, { standalone?: boolean; navigator?: object; shell?: object }]>([
  ['a browser tab', true, {}],
  ['an installed app', false, { standalone: true }],
  ['an app on the Home Screen of an iPhone', false, { navigator: { standalone: true } }],
  ['the Android app', false, { shell: { platform: 'android' } }],
  ['the iPhone app', false, { shell: { native: true } }],
])('whether Tovera can be installed from %s: %s', (_place, expected, about) => {
  const { standalone = false, navigator = {}, shell } = about
  // Gives the same answer to any media query, whichever one the code asks about.
  vi.stubGlobal('window', { matchMedia: () => ({ matches: standalone }) })
  vi.stubGlobal('navigator', navigator)
  vi.stubGlobal('location', { origin: 'https://tovera.example' })
  vi.stubGlobal('ToveraAppShell', shell)
  expect(canShowInstallSection()).toBe(expected)
})

// Stubs nothing, so no window or app shell from the cases above is there to be found.
test('the server never offers to install', () => expect(canShowInstallSection()).toBe(false))

test.each([true, false])('the Android app is offered only if it is there: %s', async (androidApp) => {
  globalThis.__TOV_PUBLIC_CONFIG__ = { androidApp }
  const { html } = await documentAt('/android')
  // Looks for the exact markup, so the order of href and download counts as well.
  expect(html.includes('href="/downloads/Tovera.apk" download')).toBe(androidApp)
})
