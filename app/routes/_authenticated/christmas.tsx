/*
 * Serves the Christmas planner. Its static data names Christmas both as planner and as gifts,
 * where the birthday routes ask for all gifts, and link previews get a text of their own.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { ChristmasPage } from '~/app/people/christmas/christmas-page'

export const Route = createFileRoute('/_authenticated/christmas')({
  staticData: { address: 'plain', planner: 'christmas', gifts: 'christmas' },
  head: pageHead({
    title: 'Christmas planner',
    description: 'Browse Christmas gift ideas and organise gifts by person.',
    ogDescription: 'The people you buy Christmas presents for, plus festive Advent calendars.',
  }),
  component: ChristmasPage,
})
