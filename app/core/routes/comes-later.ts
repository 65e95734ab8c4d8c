import { notFound } from '@tanstack/react-router'
import { NotFoundPage } from '../document/not-found-page'

declare module '@tanstack/react-router' {
  interface StaticDataRouteOption {
    /** There is no page at this address yet. */
    comesLater?: boolean
    /** The page is there, but not yet all that its address can ask for. */
    viewsToCome?: string[]
  }
}

/** For an address whose page isn't there yet: visitors find nothing, and the server says so. */
export const comesLater = {
  staticData: { comesLater: true },
  loader: () => {
    throw notFound()
  },
  notFoundComponent: NotFoundPage,
}
