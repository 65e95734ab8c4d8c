import { expect, test } from 'vitest'
import { buildPresentationSamples } from './presentation-samples'

test('the samples read as in the United States, on devices far from there too', () => {
  const zone = process.env.TZ
  for (const place of ['Pacific/Kiritimati', 'Pacific/Pago_Pago']) {
    process.env.TZ = place
    const { profile, ...samples } = buildPresentationSamples('us_presentation_v1')
    // Some versions of the formats part the time from "PM" by a narrow space.
    expect(Object.values(samples).map((text) => text.replace(/\s/g, ' '))).toEqual([
      '$12.50',
      'September 9, 2026',
      'Sep 9, 2026, 2:30 PM',
      'September',
    ])
    expect(profile.locale).toBe('en-US')
  }
  process.env.TZ = zone
})
