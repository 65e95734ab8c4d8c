/*
 * Mounts the sign-in callback page at /auth/callback, outside the authenticated layout and without
 * a head of its own.
 */
import { createFileRoute } from '@tanstack/react-router'
import { AuthCallbackPage } from '~/app/auth/callback/auth-callback-page'

export const Route = createFileRoute('/auth/callback')({
  staticData: { isAccount: true, isUndisturbed: true },
  component: AuthCallbackPage,
})
