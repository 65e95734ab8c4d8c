import handler from '@tanstack/react-start/server-entry'
import type { ResponseLinkHeaderEntry } from '@tanstack/react-start/server'
import { answer } from '~/server/http/answer'
import { backendPath } from '~/server/http/backend-path'
import { service } from '~/server/service'

export { service }

export default {
  async fetch(request: Request) {
    const opened = await service()
    const isForBackend = new URL(request.url).pathname.startsWith(`${backendPath}/`)
    return isForBackend ? answer(request, opened) : handler.fetch(request, { responseLinkHeader: pageScripts })
  },
}

/** Names the page's own scripts ahead: its document knows only those of the frame, which the browser fills. */
const pageScripts = { filter: ({ hint }: ResponseLinkHeaderEntry) => hint.rel === 'modulepreload' }
