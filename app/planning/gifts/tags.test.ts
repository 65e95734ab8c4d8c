/*
 * Checks how the system's tags and people's own share one list on a gift, by passing small arrays
 * to the functions. Recognising a system tag for hiding or stripping ignores case and outer
 * spaces, and the tags that stay keep their order and spelling.
 */
import { expect, test } from 'vitest'
import { needsWrapping, setWrappingRequiredTag } from '../wrapping/wrapping'
import { captureSourceFromTags, captureSourceLabel, captureTags, setCaptureSourceTag } from './capture-source'
import { mergeUserTags, stripFulfilmentTags, visibleTags } from './tags'

test("typing neither adds nor removes the system's tags", () => {
  const stored = ['gift_inbox', 'capture_source:clipboard', 'Puzzle', 'Socks']
  // The typed list replaces the user's own tags, so Socks goes. Gift:Given is dropped as a system
  // tag, and puzzle and Puzzle both stay because duplicates are compared by exact spelling.
  expect(mergeUserTags(stored, ['puzzle', ' Gift:Given ', 'Puzzle', 'Puzzle', ''])).toEqual([
    'gift_inbox',
    'capture_source:clipboard',
    'puzzle',
    'Puzzle',
  ])
  const typed = Array.from({ length: 25 }, (_, index) => `tag ${index}`)
  // Three system tags come first and count towards the limit of 20, which leaves room for 17 typed
  // ones.
  expect(mergeUserTags(['given', 'gift_inbox', 'reaction:loved'], typed)).toEqual([
    'given',
    'gift_inbox',
    'reaction:loved',
    ...typed.slice(0, 17),
  ])
})

test('people see their own tags alone', () => {
  expect(visibleTags(['recommended', 'Reaction:loved ', ' mine '])).toEqual(['recommended', ' mine '])
})

test('a gift bought anew was neither given nor sent back', () => {
  const tags = [' GIVEN', 'given', 'return_stage:refunded', 'reaction:loved', 'wrapping:not_required']
  expect(stripFulfilmentTags(tags)).toEqual(['reaction:loved', 'wrapping:not_required'])
})

test('a gift needs wrapping unless somebody said otherwise', () => {
  const tags = ['mine', ' Wrapping:Not_Required']
  expect(needsWrapping({ tags })).toBe(false)
  expect(setWrappingRequiredTag(tags, true)).toEqual(['mine'])
  expect(setWrappingRequiredTag(['mine'], false)).toEqual(['mine', 'wrapping:not_required'])
})

test('a gift remembers where it was captured', () => {
  const tags = setCaptureSourceTag(['capture_source:screenshot', 'mine'], 'clipboard')
  expect(tags).toEqual(['mine', 'capture_source:clipboard'])
  expect(captureSourceLabel(captureSourceFromTags(tags))).toBe('Clipboard')
  // An unknown source in front gives null, even though a valid one follows it.
  expect(captureSourceFromTags(['capture_source:pigeon', ...tags])).toBeNull()
  expect(captureSourceFromTags(['Capture_source:clipboard'])).toBeNull()
})

test('an idea captured for nobody waits in the inbox', () => {
  expect(captureTags(null, 'inspiration', 'clipboard')).toEqual(['gift_inbox', 'capture_source:clipboard'])
  expect(captureTags(null, 'bought', 'clipboard')).toEqual(['capture_source:clipboard'])
  expect(captureTags('mum', 'inspiration', 'clipboard')).toEqual(['capture_source:clipboard'])
})
