/*
 * Puts the privacy lock page at /privacy-lock, inside the authenticated layout and grouped with
 * the other routes of the account section.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { PrivacyLockPage } from '~/app/lock/privacy-lock-page'

export const Route = createFileRoute('/_authenticated/privacy-lock')({
  staticData: { address: 'plain', section: 'account' },
  head: pageHead({ title: 'Privacy lock' }),
  component: PrivacyLockPage,
})
