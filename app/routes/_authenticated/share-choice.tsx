/*
 * Receives a link shared into the app and lets the page decide what to do with it.
 */
import { createFileRoute } from '@tanstack/react-router'
import { ShareChoicePage } from '~/app/capture/share-choice/share-choice-page'
import { sharedInParams } from '~/app/capture/shared-in/shared-in-params'
import { pageHead } from '~/app/core/document/page-head'
import { searchRules, text } from '~/app/core/routes/search-rules'

export const Route = createFileRoute('/_authenticated/share-choice')({
  staticData: { address: 'plain' },
  head: pageHead({ title: 'Save Shared Link' }),
  validateSearch: searchRules({ ...sharedInParams, source: text }),
  // The page gets the shared content as one prop, already checked. Here source is plain text,
  // whereas quick capture limits it to a fixed list.
  component: () => <ShareChoicePage shared={Route.useSearch()} />,
})
