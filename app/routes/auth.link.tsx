/*
 * Mounts the link-opening page at /auth/link, flagged in the same way as /auth/callback.
 */
import { createFileRoute } from '@tanstack/react-router'
import { OpenLinkPage } from '~/app/auth/open-link/open-link-page'

export const Route = createFileRoute('/auth/link')({
  staticData: { isAccount: true, isUndisturbed: true },
  component: OpenLinkPage,
})
