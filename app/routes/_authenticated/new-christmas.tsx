/*
 * Serves the roll-over page at /new-christmas. The underscore segment in the route id is a
 * pathless layout parent, so it wraps the page without showing up in the address.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { NewChristmasPage } from '~/app/people/new-christmas/new-christmas-page'

export const Route = createFileRoute('/_authenticated/new-christmas')({
  staticData: { address: 'plain', gifts: 'christmas-first' },
  head: pageHead({
    title: 'Start a new Christmas',
    description:
      "Roll your plan over to a new Christmas. This year's gifts move into your memories and your people carry across.",
    ogDescription: 'Roll your plan over to a new Christmas and keep this year as a memory.',
  }),
  component: NewChristmasPage,
})
