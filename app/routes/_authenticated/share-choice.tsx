import { createFileRoute } from '@tanstack/react-router'
import * as z from 'zod/mini'
import { sharedInParams } from '~/app/capture/shared-in/shared-in-params'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/_authenticated/share-choice')({
  head: pageHead({ title: 'Save Shared Link' }),
  validateSearch: z.object({
    ...sharedInParams,
    source: z.optional(z.string()),
  }),
  ...comesLater,
})
