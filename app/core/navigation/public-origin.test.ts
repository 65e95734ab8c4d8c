import { afterEach, expect, test, vi } from 'vitest'
import type { AppShell } from '../native/app-shell'
import { authRedirectOrigin, getPublicAppOrigin } from './public-origin'

afterEach(() => vi.unstubAllGlobals())

const site = 'https://tovera.test'
const preview = 'https://preview.test'
const shell = { platform: 'android', native: true, plugins: {} }

test.each<[string, string | undefined, Partial<AppShell> | undefined, string | undefined, string, string]>([
  ['on the server', undefined, undefined, undefined, site, site],
  ['on another web host', preview, undefined, undefined, preview, preview],
  [
    'where shared links have an origin of their own',
    preview,
    undefined,
    'https://go.test/',
    preview,
    'https://go.test',
  ],
  ['where that origin is not one', preview, undefined, 'go.test/app', preview, preview],
  ['in the Android app', 'https://localhost', shell, 'https://go.test', site, site],
  ['in the Android app before its bridge is there', 'https://localhost', undefined, undefined, site, site],
  ['in the iPhone app', 'tovera://localhost', undefined, undefined, site, site],
])(
  '%s, links lead to a page that others can open',
  (_where, page, native, publicAppOrigin, mailed, shared) => {
    vi.stubGlobal('__TOV_PUBLIC_CONFIG__', {
      publicOrigin: site,
      publicAppOrigin,
      iosAppOrigin: 'tovera://localhost',
    })
    vi.stubGlobal('ToveraAppShell', native)
    if (page) vi.stubGlobal('window', { location: { origin: page } })
    expect([authRedirectOrigin(), getPublicAppOrigin()]).toEqual([mailed, shared])
  },
)
