/*
 * Serves the questions and answers within the account section, so it lies behind the signed-in
 * guard too.
 */
import { createFileRoute } from '@tanstack/react-router'
import { FaqPage } from '~/app/account/faq/faq-page'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/_authenticated/faq')({
  staticData: { address: 'plain', section: 'account' },
  head: pageHead({ title: 'Frequently Asked Questions' }),
  component: FaqPage,
})
