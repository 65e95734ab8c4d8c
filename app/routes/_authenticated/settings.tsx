import { createFileRoute } from '@tanstack/react-router'
import { SettingsPage } from '~/app/account/hub/settings-page'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/_authenticated/settings')({
  head: pageHead({ title: 'Account' }),
  component: SettingsPage,
})
