/*
 * Serves the registration page at /register, outside the authenticated layout. As on the sign-in
 * page, search engines may follow its links but are asked not to list it.
 */
import { createFileRoute } from '@tanstack/react-router'
import { RegisterPage } from '~/app/auth/registration/register-page'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/register')({
  staticData: { isAccount: true },
  head: pageHead({
    title: 'Create your account',
    description: 'Create a Tovera account to plan Christmas and birthday gifts privately.',
    ogDescription: 'Plan Christmas and birthday gifts privately.',
    robots: 'noindex,follow',
    canonical: '/register',
  }),
  component: RegisterPage,
})
