/*
 * Serves the year in review, with the year chosen through the query string.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { searchRules } from '~/app/core/routes/search-rules'
import { YearInReviewPage } from '~/app/people/year-in-review/year-in-review-page'

export const Route = createFileRoute('/_authenticated/year-in-review')({
  staticData: { address: 'plain', section: 'account', gifts: 'all' },
  head: pageHead({ title: 'Year in Review' }),
  validateSearch: searchRules({ year: yearOf }),
  component: YearInReviewPage,
})

/**
 * Turns a raw parameter into a whole year from 1900 to 2200, or null. '2024' gives 2024; 'abc' and
 * a missing value become NaN, '' becomes 0, and all three end as null.
 */
function yearOf(given: unknown) {
  const year = Number(given)
  return Number.isInteger(year) && year >= 1900 && year <= 2200 ? year : null
}
