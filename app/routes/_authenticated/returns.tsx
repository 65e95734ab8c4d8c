/*
 * Puts the returns page at /returns under the authenticated layout, as part of the account section
 * and with all gifts requested.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { ReturnsPage } from '~/app/planning/returns/returns-page'

export const Route = createFileRoute('/_authenticated/returns')({
  staticData: { address: 'plain', section: 'account', gifts: 'all' },
  head: pageHead({ title: 'Returns' }),
  component: ReturnsPage,
})
