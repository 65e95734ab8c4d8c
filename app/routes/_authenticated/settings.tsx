/*
 * Puts the account hub at /settings. The title shown is 'Account', which differs from the address
 * and the component name.
 */
import { createFileRoute } from '@tanstack/react-router'
import { SettingsPage } from '~/app/account/hub/settings-page'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/_authenticated/settings')({
  staticData: { address: 'plain', section: 'account' },
  head: pageHead({ title: 'Account' }),
  component: SettingsPage,
})
