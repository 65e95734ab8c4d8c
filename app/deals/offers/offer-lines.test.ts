/*
 * Checks that offers survive being written as lines and read back, and that an answer cut short is
 * refused.
 */
import { expect, test } from 'vitest'
import { asOfferLines, readOfferLines } from './offer-lines'
import { sampleOffer } from './sample-offer'

test('offers arrive whole or not at all', async () => {
  // Long enough to be read in parts, with signs of several bytes at their ends.
  const offers = Array.from({ length: 900 }, (_, at) =>
    sampleOffer({ id: `${at}`, title: '£'.repeat(400 + at) }),
  )
  const text = asOfferLines({ offers })
  expect(JSON.parse(text)).toEqual({ offers })
  expect(await readOfferLines(new Response(text))).toEqual({ offers })
  expect(await readOfferLines(new Response(asOfferLines({ offers: [] })))).toEqual({ offers: [] })
  // Cuts off just the closing line: every offer is complete, yet the answer must still fail.
  await expect(readOfferLines(new Response(text.slice(0, -3)))).rejects.toThrow('connection ended')
  await expect(readOfferLines(new Response(''))).rejects.toThrow('connection ended')
})
