/*
 * Serves the favourites page, which has a section of its own in the static data, below the
 * signed-in guard.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { FavouritesPage } from '~/app/discovery/favourites/favourites-page'

export const Route = createFileRoute('/_authenticated/favourites')({
  staticData: { address: 'plain', section: 'favourites' },
  head: pageHead({ title: 'My Favourites' }),
  component: FavouritesPage,
})
