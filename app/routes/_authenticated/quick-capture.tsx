import { createFileRoute } from '@tanstack/react-router'
import * as z from 'zod/mini'
import { sharedInParams } from '~/app/capture/shared-in/shared-in-params'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'
import { CAPTURE_SOURCES } from '~/app/planning/gifts/capture-source'

export const Route = createFileRoute('/_authenticated/quick-capture')({
  head: pageHead({
    title: 'Add a Gift',
    description: 'Save one gift with its product link, price, retailer, photo and planning details.',
    ogDescription: 'Save a product now and organise who it is for, the occasion and its status.',
  }),
  validateSearch: z.object({
    ...sharedInParams,
    shareChoice: z.optional(z.literal('gift')),
    source: z.optional(z.enum(CAPTURE_SOURCES)),
    flow: z.optional(z.literal('shop')),
    occasion: z.optional(z.enum(['christmas', 'birthday'])),
    recipient: z.optional(z.string()),
  }),
  ...comesLater,
})
