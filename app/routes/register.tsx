import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/register')({
  head: pageHead({
    title: 'Create your account',
    description: 'Create a Tovera account to plan Christmas and birthday gifts privately.',
    ogDescription: 'Plan Christmas and birthday gifts privately.',
    robots: 'noindex,follow',
    canonical: '/register',
  }),
  ...comesLater,
})
