/*
 * Serves the sign-in page at /login, outside the authenticated layout so that signed-out visitors
 * can reach it. It is kept out of search results.
 */
import { createFileRoute } from '@tanstack/react-router'
import { LoginPage } from '~/app/auth/sign-in/login-page'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/login')({
  staticData: { isAccount: true },
  head: pageHead({
    title: 'Sign in',
    description: 'Sign in to your Tovera account to plan Christmas and birthday gifts.',
    ogDescription: 'Sign in to plan Christmas and birthday gifts.',
    robots: 'noindex,follow',
    canonical: '/login',
  }),
  component: LoginPage,
})
