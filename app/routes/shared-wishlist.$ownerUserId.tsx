import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/shared-wishlist/$ownerUserId')({
  head: pageHead({ title: 'Shared Personal Wishlist', robots: 'noindex,nofollow' }),
  ...comesLater,
})
