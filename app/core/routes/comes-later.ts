import { notFound } from '@tanstack/react-router'
import { NotFoundPage } from '../document/not-found-page'

/** For an address whose page isn't there yet: visitors find nothing, and the server says so. */
export const comesLater = {
  loader: () => {
    throw notFound()
  },
  notFoundComponent: NotFoundPage,
}
