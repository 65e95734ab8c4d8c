/*
 * Serves the page where a new password is chosen, the step after /forgot-password. Unlike that
 * page it also carries the isUndisturbed flag, as the auth callback and invitation routes do.
 */
import { createFileRoute } from '@tanstack/react-router'
import { ResetPasswordPage } from '~/app/auth/passwords/reset-password-page'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/reset-password')({
  staticData: { isAccount: true, isUndisturbed: true },
  head: pageHead({
    title: 'Set a new password',
    description: 'Choose a new password for your Tovera account.',
    ogDescription: 'Choose a new password for your account.',
    robots: 'noindex,follow',
    canonical: '/reset-password',
  }),
  component: ResetPasswordPage,
})
