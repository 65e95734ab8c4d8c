import { createFileRoute, redirect } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/_authenticated/international-pilot')({
  head: pageHead({ title: 'International Pilot', robots: 'noindex' }),
  beforeLoad: ({ context }) => {
    if (context.user.is_anonymous) throw redirect({ href: '/login?redirect=/international-pilot' })
  },
  ...comesLater,
})
