/*
 * Checks drawerSwipeAction on both sides of its limits, with the drawer open and closed.
 */
import { expect, test } from 'vitest'
import { drawerSwipeAction } from './drawer-swipe'

// The three numbers are the start from the left, the way across and the way down.
test.each([
  ['from the left edge', false, 64, 64, 32, 'open'],
  ['from further in', false, 65, 64, 0, null],
  ['too short', false, 0, 63, 0, null],
  ['too steep', false, 0, 64, 33, null],
  ['back over the open drawer', true, 300, -64, 0, 'close'],
  ['on over the open drawer', true, 0, 64, 0, null],
  ['back over the closed drawer', false, 300, -64, 0, null],
] as const)('a swipe %s', (_where, open, startX, across, down, action) => {
  const swipe = { open, startX, startY: 100, endX: startX + across, endY: 100 + down }
  expect(drawerSwipeAction(swipe)).toBe(action)
})
