/*
 * Puts the wrapping page at /wrapping-mode under the authenticated layout, in the account section
 * and with all gifts requested.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { WrappingModePage } from '~/app/planning/wrapping/wrapping-mode-page'

export const Route = createFileRoute('/_authenticated/wrapping-mode')({
  staticData: { address: 'plain', section: 'account', gifts: 'all' },
  head: pageHead({ title: 'Wrapping mode' }),
  component: WrappingModePage,
})
