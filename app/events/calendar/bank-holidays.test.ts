/*
 * Tests how the bank holiday feed is read, refused and fetched. Small builders make feeds for the
 * reader; the fetching test feeds the server's own answer through a stubbed `fetch`, so both ends
 * must agree on the format.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { contentPolicy } from '~/server/http/security-headers'
import { readSettings } from '~/server/settings'
import { bankHolidays } from '~/server/site/bank-holidays'
import { fetchBankHolidays, readBankHolidays } from './bank-holidays'

// The stubbed location, fetch and configuration are global and would otherwise leak into later
// tests.
afterEach(() => vi.unstubAllGlobals())

const feed = (events: unknown) => ({ 'england-and-wales': { events } })
const days = (year: number, ...dates: string[]) => dates.map((date) => ({ date: `${year}-${date}` }))
const fullYear = ['01-01', '04-03', '05-04', '05-25', '08-31', '12-25']

test('a year counts once its January, its December and enough of the rest are known', () => {
  // Sixteen entries with 25 December 2025 twice leave 15 different dates, just the minimum. 2026
  // has six dates but none in December; 2027 has both months but only three dates, so 2025 alone
  // counts.
  const { dates, years } = readBankHolidays(
    feed([
      ...days(2025, ...fullYear),
      ...days(2025, '12-25'),
      ...days(2026, ...fullYear.slice(0, 5), '08-30'),
      ...days(2027, '01-01', '12-25', '12-26'),
    ]),
  )
  expect([...years]).toEqual(['2025'])
  expect(dates.size).toBe(15)
})

// The last row holds 12 valid dates, three short of the 15 required.
test.each([
  ['nothing', null, 'The bank holiday calendar is incomplete.'],
  ['another country', { scotland: {} }, 'The bank holiday calendar is incomplete.'],
  ['no list', feed({}), 'The bank holiday data is invalid.'],
  ['a day without a date', feed([{ title: 'Easter' }]), 'An official bank holiday date is invalid.'],
  ['a moment', feed([{ date: '2026-01-01T00:00' }]), 'An official bank holiday date is invalid.'],
  ['two years', feed([...days(2025, ...fullYear), ...days(2026, ...fullYear)]), 'Too few official'],
])('a feed with %s is refused', (_what, answer, why) => {
  expect(() => readBankHolidays(answer)).toThrow(why)
})

test('our own server knows every year that a payday of this or the next month needs', async () => {
  vi.stubGlobal('location', new URL('https://tovera.example/my-events'))
  const asked = vi.fn(async (_address: string) => bankHolidays(2026))
  vi.stubGlobal('fetch', asked)
  expect([...(await fetchBankHolidays()).years]).toEqual(['2025', '2026', '2027', '2028'])
  // A configured origin takes the place of the backend address, so the second request goes there.
  vi.stubGlobal('__TOV_PUBLIC_CONFIG__', { bankHolidayOrigin: 'https://holidays.example' })
  await fetchBankHolidays()
  expect(asked.mock.calls.map(([address]) => address)).toEqual([
    'https://tovera.example/bank-holidays.json',
    'https://holidays.example/bank-holidays.json',
  ])
  // The browser blocks a request to an origin that connect-src doesn't list, so the same setting
  // must reach the policy. `[^;]*` keeps the match inside that one directive.
  const policy = contentPolicy(readSettings({ BANK_HOLIDAY_ORIGIN: 'https://holidays.example' }), '')
  expect(policy).toMatch(/connect-src [^;]*https:\/\/holidays\.example/)
  vi.stubGlobal('fetch', async () => new Response('', { status: 503 }))
  await expect(fetchBankHolidays()).rejects.toThrow("We couldn't check bank holidays")
})
