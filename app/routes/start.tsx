/*
 * Serves the first step of making a gift list at /start, outside the authenticated layout. It is
 * kept out of search results.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { StartPage } from '~/app/planning/starting/start-page'

export const Route = createFileRoute('/start')({
  head: pageHead({
    title: 'Start your gift list',
    description: 'Start your Christmas gift list with one person.',
    robots: 'noindex,follow',
  }),
  component: StartPage,
})
