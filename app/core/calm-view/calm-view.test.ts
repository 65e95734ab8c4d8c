/*
 * Tries the setting without a stored value, then with one.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { CALM_VIEW_EVENT, isCalmView, setCalmView } from './calm-view'

afterEach(() => vi.unstubAllGlobals())

test('calm view holds for the page where storage is blocked, and says that it changed', () => {
  const window = new EventTarget()
  const heard = vi.fn()
  window.addEventListener(CALM_VIEW_EVENT, heard)
  vi.stubGlobal('window', window)
  setCalmView(true)
  expect(isCalmView()).toBe(true)
  expect(heard).toHaveBeenCalledOnce()

  // A stored "false" wins over the true that was set above and is still remembered.
  vi.stubGlobal('localStorage', { getItem: () => 'false' })
  expect(isCalmView()).toBe(false)
})
