/*
 * Serves the data use notice at /data-use, outside the authenticated layout, with a canonical
 * address that has to follow the route path.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { DataUsePage } from '~/app/site/legal/data-use-page'

export const Route = createFileRoute('/data-use')({
  staticData: { address: 'public', isReading: true },
  head: pageHead({
    title: 'Data Use Notice',
    description: 'A plain-English summary of data use in Tovera.',
    canonical: '/data-use',
  }),
  component: DataUsePage,
})
