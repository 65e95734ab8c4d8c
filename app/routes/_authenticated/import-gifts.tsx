/*
 * Serves the import page, which may be opened with shared content in its address. The search is
 * checked against the rules for shared-in values plus a source from the fixed list.
 */
import { createFileRoute } from '@tanstack/react-router'
import { ImportGiftsPage } from '~/app/capture/import/import-gifts-page'
import { sharedInParams } from '~/app/capture/shared-in/shared-in-params'
import { pageHead } from '~/app/core/document/page-head'
import { oneOf } from '~/app/core/one-of'
import { searchRules } from '~/app/core/routes/search-rules'
import { CAPTURE_SOURCES } from '~/app/planning/gifts/capture-sources'

export const Route = createFileRoute('/_authenticated/import-gifts')({
  staticData: { address: 'plain', section: 'account', gifts: 'all' },
  head: pageHead({
    title: 'Import gifts',
    description: 'Import product links, shared gift ideas and screenshots into Tovera.',
  }),
  validateSearch: searchRules({ ...sharedInParams, source: oneOf(...CAPTURE_SOURCES) }),
  // Route is read when the page renders, after its declaration is complete, so the page gets
  // checked values as a prop.
  component: () => <ImportGiftsPage params={Route.useSearch()} />,
})
