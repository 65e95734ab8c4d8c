/*
 * Serves the page for requesting a password reset link. Search engines are asked to leave it out
 * of results but may follow its links; setting the new password happens at /reset-password.
 */
import { createFileRoute } from '@tanstack/react-router'
import { ForgotPasswordPage } from '~/app/auth/passwords/forgot-password-page'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/forgot-password')({
  staticData: { isAccount: true },
  head: pageHead({
    title: 'Reset your password',
    description: 'Send yourself a password reset link for your Tovera account.',
    ogDescription: 'Send yourself a password reset link.',
    robots: 'noindex,follow',
    canonical: '/forgot-password',
  }),
  component: ForgotPasswordPage,
})
