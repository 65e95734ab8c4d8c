/*
 * Puts the notification settings page at /notification-settings under the authenticated layout.
 * The head passes a title alone, with no description of its own.
 */
import { createFileRoute } from '@tanstack/react-router'
import { NotificationSettingsPage } from '~/app/account/notifications/notification-settings-page'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/_authenticated/notification-settings')({
  staticData: { address: 'plain', section: 'account' },
  head: pageHead({ title: 'Smart notifications' }),
  component: NotificationSettingsPage,
})
