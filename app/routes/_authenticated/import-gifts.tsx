import { createFileRoute } from '@tanstack/react-router'
import * as z from 'zod/mini'
import { sharedInParams } from '~/app/capture/shared-in/shared-in-params'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'
import { CAPTURE_SOURCES } from '~/app/planning/gifts/capture-source'

export const Route = createFileRoute('/_authenticated/import-gifts')({
  head: pageHead({
    title: 'Import gifts',
    description: 'Import product links, shared gift ideas and screenshots into Tovera.',
  }),
  validateSearch: z.object({
    ...sharedInParams,
    source: z.optional(z.enum(CAPTURE_SOURCES)),
  }),
  ...comesLater,
})
