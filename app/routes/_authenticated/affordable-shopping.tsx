import { createFileRoute } from '@tanstack/react-router'
import * as z from 'zod/mini'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/_authenticated/affordable-shopping')({
  head: pageHead({ title: 'To Buy' }),
  validateSearch: z.object({
    scope: z.enum(['christmas', 'birthday']),
    recipient: z.optional(z.guid()),
  }),
  ...comesLater,
})
