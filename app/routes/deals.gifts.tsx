import { createFileRoute } from '@tanstack/react-router'
import { publicPageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'
import {
  DEALS_PAGE_DESCRIPTION,
  DEALS_PAGE_TITLE,
  DEALS_PAGE_URL,
} from '~/app/deals/public-deals/public-deals-address'

export const Route = createFileRoute('/deals/gifts')({
  head: publicPageHead({
    title: DEALS_PAGE_TITLE,
    description: DEALS_PAGE_DESCRIPTION,
    canonical: DEALS_PAGE_URL,
  }),
  ...comesLater,
})
