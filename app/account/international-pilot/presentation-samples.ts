import { formatDate, formatDateTime } from '~/app/core/calendar/format-date'
import { formatCurrency } from '~/app/core/money/format-currency'

/** How another country would read the app. It formats samples only, and is never saved. */
const profiles = {
  us_presentation_v1: {
    label: 'US presentation preview',
    locale: 'en-US',
    sampleCurrency: 'USD',
    direction: 'ltr',
  },
} as const

const PRESENTATION_SAMPLE_AMOUNT = 12.5
const PRESENTATION_SAMPLE_INSTANT = Date.UTC(2026, 8, 9, 14, 30)

/** The same on every device, whatever its time zone. */
export function buildPresentationSamples(key: keyof typeof profiles) {
  const profile = profiles[key]
  const { locale, sampleCurrency: currency } = profile
  const date = (options: Intl.DateTimeFormatOptions) =>
    formatDate(PRESENTATION_SAMPLE_INSTANT, { ...options, timeZone: 'UTC' }, locale)
  return {
    profile,
    sampleCurrency: formatCurrency(PRESENTATION_SAMPLE_AMOUNT, { locale, currency }),
    sampleDate: date({ year: 'numeric', month: 'long', day: 'numeric' }),
    sampleDateTime: formatDateTime(
      PRESENTATION_SAMPLE_INSTANT,
      { dateStyle: 'medium', timeStyle: 'short', timeZone: 'UTC' },
      locale,
    ),
    sampleMonth: date({ month: 'long' }),
  }
}
