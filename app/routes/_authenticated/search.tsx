import { createFileRoute } from '@tanstack/react-router'
import { SearchPage } from '~/app/capture/search/search-page'
import { SEARCH_PARAMS_SCHEMA } from '~/app/capture/search/search-params'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/_authenticated/search')({
  head: pageHead({
    title: 'Search',
    description: 'Search people, gifts, ideas, plans and occasions you already have access to.',
    ogDescription: 'Search people, gifts, ideas, plans and occasions in Tovera.',
  }),
  validateSearch: SEARCH_PARAMS_SCHEMA,
  component: SearchPage,
})
