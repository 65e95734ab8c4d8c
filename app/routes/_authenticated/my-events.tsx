/*
 * Serves the events page, which can be opened with a link and a title in its address.
 */
import { createFileRoute, type SearchSchemaInput, stripSearchParams } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { safeHttpUrl } from '~/app/core/navigation/safe-http-url'
import { cutText } from '~/app/core/text/cut-text'
import { MyEventsPage } from '~/app/events/my-events-page'

export const Route = createFileRoute('/_authenticated/my-events')({
  staticData: { address: 'plain', section: 'events' },
  head: pageHead({ title: 'My Events' }),
  // Both values may be missing or of any type. What isn't an acceptable web address is dropped,
  // and titles are cut at 180. Values equal to the defaults are then left out of the address.
  validateSearch: ({ url, title }: { url?: unknown; title?: unknown } & SearchSchemaInput) => ({
    url: safeHttpUrl(url) ?? '',
    title: typeof title === 'string' ? cutText(title, 180) : '',
  }),
  search: { middlewares: [stripSearchParams({ url: '', title: '' })] },
  component: MyEventsPage,
})
