import { expect, test } from 'vitest'
import { sharedGiftOf } from './shared-gift'

test('a share reaches quick capture with a safe link, a short title and a source it knows', () => {
  const text = `Wool scarf https://a.example/scarf ${'x'.repeat(3000)}`
  const shared = { title: 'Check this out!', text, url: 'https://me:secret@b.example/', source: 'my-toaster' }
  expect(sharedGiftOf(shared)).toEqual({
    title: `Wool scarf ${'x'.repeat(169)}`,
    text: text.slice(0, 2000),
    url: 'https://a.example/scarf',
    source: 'shared_link',
    shareChoice: 'gift',
  })
  expect(sharedGiftOf({ nativeShareKey: '1-a', source: 'ios_share' })).toMatchObject({
    title: '',
    text: '',
    url: undefined,
    nativeShareKey: '1-a',
    source: 'ios_share',
  })
})
