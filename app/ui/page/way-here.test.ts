import { createMemoryHistory } from '@tanstack/react-router'
import { afterEach, expect, test, vi } from 'vitest'
import { rememberWay, stepsBack } from './way-here'

afterEach(() => vi.unstubAllGlobals())

test('Back leads past the parts of a page to whichever was before it', () => {
  vi.stubGlobal('window', {})
  const history = createMemoryHistory({ initialEntries: ['/settings'] })
  rememberWay(history)
  const steps = ['/settings', '/privacy', '/privacy#your-rights', '/terms'].map((page, place) => {
    if (place > 0) history.push(page)
    return stepsBack(history)
  })
  expect(steps).toEqual([0, 1, 2, 1])
})
