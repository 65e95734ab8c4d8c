/*
 * Puts the data export page at /settings-export-my-data, a flat address rather than a child of
 * /settings. Search engines are asked to stay away.
 */
import { createFileRoute } from '@tanstack/react-router'
import { ExportMyDataPage } from '~/app/account/my-data/export-my-data-page'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/_authenticated/settings-export-my-data')({
  staticData: { address: 'plain', section: 'account' },
  head: pageHead({ title: 'Export my data', robots: 'noindex,nofollow' }),
  component: ExportMyDataPage,
})
