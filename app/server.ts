/*
 * Answers every request that reaches the server. Paths below the backend's prefix go straight to
 * its own answer; everything else is checked, heard out and then rendered as a page, and a failed
 * check becomes a plain response. Rendering also notes which requests the browser draws itself,
 * and the page's answer reads that note afterwards to decide whether to name files early.
 */
import { createStartHandler, defaultRenderHandler, setResponseStatus } from '@tanstack/react-start/server'
import { runCommand } from '~/server/commands/run-command'
import { answer } from '~/server/http/answer'
import { backendPath } from '~/server/http/backend-path'
import { refuseEndlessHosts } from '~/server/http/endless-hosts'
import { hangUpOnHalfHeard } from '~/server/http/half-heard'
import { heardOut, nameOfCaller } from '~/server/http/heard-out'
import { longAddressInTurn } from '~/server/http/long-addresses'
import { pageAnswer } from '~/server/http/page-answer'
import { refusalToTell } from '~/server/http/refusal'
import { contentPolicy, withSecurityHeaders } from '~/server/http/security-headers'
import { dropUnreadAnswers } from '~/server/http/unread-answers'
import { visitorAddress } from '~/server/http/visitor-address'
import { keepDoingJobs } from '~/server/jobs/jobs'
import { keepReadingFeeds } from '~/server/products/daily-feeds'
import { service } from '~/server/service'
import { readSettings } from '~/server/settings'
import { onBehalfOf } from '~/server/turns'
import { insistOnFunction, insistOnReadable } from './core/function-calls.server'

export {
  dropUnreadAnswers,
  hangUpOnHalfHeard,
  keepDoingJobs,
  keepReadingFeeds,
  readSettings,
  refuseEndlessHosts,
  runCommand,
  service,
  visitorAddress,
  withSecurityHeaders,
}

const documents = createStartHandler(async (page) => {
  const { settings } = await service()
  // The development server adds scripts of its own.
  if (import.meta.env.PROD)
    page.responseHeaders.set(
      'content-security-policy',
      contentPolicy(settings, page.router.options.ssr?.nonce ?? ''),
    )
  const { matches } = page.router.state
  // The page is still rendered when its search parameters don't parse; only the status says that
  // the address was wrong.
  if (matches.some(({ searchError }) => searchError)) setResponseStatus(400)
  // One match without server rendering is enough. The mark must be set before rendering ends,
  // because `page` looks it up under the same request object.
  if (matches.some(({ ssr }) => ssr === false)) drawnByBrowser.add(page.request)
  return defaultRenderHandler(page)
})

/** Requests for signed-in pages: the browser draws them, so their document names only the files of their frame. */
const drawnByBrowser = new WeakSet<Request>()

export default {
  async fetch(request: Request) {
    const opened = await service()
    const isForBackend = new URL(request.url).pathname.startsWith(`${backendPath}/`)
    // Both kinds of request run under the caller's name, so this has to wrap the branch and not
    // just the pages.
    return onBehalfOf(nameOfCaller(request), async () => {
      if (isForBackend) return answer(request, opened)
      const heard = await insistOnFunction(request)
        .then(() => heardOut(request, opened))
        .then(insistOnReadable)
        .catch(refusalToTell)
      // The error doubles as the response's options: its own status and headers, where it has
      // them, are what the caller gets.
      if (heard instanceof Error) return new Response(heard.message, heard)
      return longAddressInTurn(heard, () => page(heard))
    })
  },
}

async function page(request: Request) {
  const files: string[] = []
  const document = await documents(request, {
    onEarlyHints({ phase, hints }) {
      // Of the page and all around it, before any of them is rendered.
      if (phase === 'static')
        files.push(...hints.map(({ href, rel, as }) => `<${href}>; rel=${rel}; as=${as}`))
    },
  })
  // Pages that the server renders itself pass an empty list, even though their hints were
  // collected too.
  return pageAnswer(document, drawnByBrowser.has(request) ? files : [], request)
}
