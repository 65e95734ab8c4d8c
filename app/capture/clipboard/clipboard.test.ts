/*
 * Covers both ends of the clipboard: which copied link is offered, and what address the
 * bookmarklet opens. Browser globals are replaced by stubs, so each case sets the clipboard text,
 * the permission and the link offered before.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { copiedProductLink, LAST_CLIPBOARD_PROMPT_KEY } from './copied-product-link'
import { buildSaveButtonBookmarklet } from './save-button'

beforeEach(() => {
  // The origins that count as our own: copiedProductLink compares a link's origin with them.
  globalThis.__TOV_PUBLIC_CONFIG__ = {
    publicOrigin: 'https://tovera.example',
    publicAppOrigin: 'https://go.tovera.example',
  }
})
afterEach(() => void vi.unstubAllGlobals())

function copied(text: string, state: string, offered = '') {
  const readText = vi.fn(async () => text)
  vi.stubGlobal('navigator', { clipboard: { readText }, permissions: { query: async () => ({ state }) } })
  vi.stubGlobal('sessionStorage', {
    getItem: (name: string) => (name === LAST_CLIPBOARD_PROMPT_KEY ? offered : null),
  })
  return readText
}

test('a copied link is offered once, and only where the browser lets us read it without asking', async () => {
  // The first of two links wins, without its utm_source.
  copied('Look: https://a.example/1?utm_source=x and https://b.example', 'granted')
  expect(await copiedProductLink()).toBe('https://a.example/1')
  // Tracking and fragment are gone before the comparison, so this equals the stored link and isn't
  // offered again.
  copied('https://a.example/1?fbclid=5#photos', 'granted', 'https://a.example/1')
  expect(await copiedProductLink()).toBeNull()
  for (const own of ['https://go.tovera.example/share/4f2', 'https://tovera.example/gift/7']) {
    copied(`Look: ${own}`, 'granted')
    expect(await copiedProductLink()).toBeNull()
  }
  copied('no link', 'granted')
  expect(await copiedProductLink()).toBeNull()
  // With "prompt", the permission check ends the search before readText, which could open a
  // browser prompt.
  const readText = copied('https://a.example/1', 'prompt')
  expect(await copiedProductLink()).toBeNull()
  expect(readText).not.toHaveBeenCalled()
  // Without navigator.clipboard the check throws inside its try, which counts as not readable.
  vi.stubGlobal('navigator', {})
  expect(await copiedProductLink()).toBeNull()
})

test('the save button sends the whole page address and title', () => {
  const open = vi.fn()
  const script = buildSaveButtonBookmarklet('https://tovera.example/').replace(/^javascript:/, '')
  const page = { href: 'https://a.example/1?size=M&colour=red#photos' }
  // The parameters shadow the globals of the same names, so the script runs against these fakes.
  // The & and # in them would split or cut the query if they weren't encoded.
  new Function('window', 'location', 'document', script)({ open }, page, { title: 'Salt & pepper #1' })
  const address = new URL(open.mock.calls[0]?.[0])
  expect(address.origin + address.pathname).toBe('https://tovera.example/quick-capture')
  expect([...address.searchParams]).toEqual([
    ['url', page.href],
    ['title', 'Salt & pepper #1'],
    ['source', 'bookmarklet'],
  ])
})
