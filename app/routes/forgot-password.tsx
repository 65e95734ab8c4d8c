import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/forgot-password')({
  head: pageHead({
    title: 'Reset your password',
    description: 'Send yourself a password reset link for your Tovera account.',
    ogDescription: 'Send yourself a password reset link.',
    robots: 'noindex,follow',
    canonical: '/forgot-password',
  }),
  ...comesLater,
})
