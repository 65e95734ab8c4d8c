/*
 * Shows archived and deleted people at /archived-people, behind the sign-in guard of the parent
 * route. Link previews get their own text, which speaks of restoring rather than of the thirty
 * days.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { ArchivedPeoplePage } from '~/app/people/archive/archived-people-page'

export const Route = createFileRoute('/_authenticated/archived-people')({
  staticData: { address: 'plain', gifts: 'all' },
  head: pageHead({
    title: 'Archived people',
    description:
      'People you have archived or deleted from your gift planning. Deleted people stay recoverable for 30 days.',
    ogDescription: 'Restore an archived person, or permanently remove them and their gifts.',
  }),
  component: ArchivedPeoplePage,
})
