import { createFileRoute } from '@tanstack/react-router'
import * as z from 'zod/mini'
import { pageHead } from '~/app/core/document/page-head'
import { YearInReviewPage } from '~/app/people/year-in-review/year-in-review-page'

export const Route = createFileRoute('/_authenticated/year-in-review')({
  head: pageHead({ title: 'Year in Review' }),
  validateSearch: z.object({
    year: z.optional(z.coerce.number<number>().check(z.int(), z.gte(1900), z.lte(2200))),
  }),
  component: YearInReviewPage,
})
