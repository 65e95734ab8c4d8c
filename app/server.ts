import { createStartHandler, defaultStreamHandler, setResponseStatus } from '@tanstack/react-start/server'
import { answer } from '~/server/http/answer'
import { backendPath } from '~/server/http/backend-path'
import { contentPolicy, withSecurityHeaders } from '~/server/http/security-headers'
import { service } from '~/server/service'

export { service, withSecurityHeaders }

const documents = createStartHandler(async (page) => {
  const { settings } = await service()
  // The development server adds scripts of its own.
  if (import.meta.env.PROD)
    page.responseHeaders.set(
      'content-security-policy',
      contentPolicy(settings, page.router.options.ssr?.nonce ?? ''),
    )
  if (page.router.state.matches.some(({ searchError }) => searchError)) setResponseStatus(400)
  return defaultStreamHandler(page)
})

export default {
  async fetch(request: Request) {
    const opened = await service()
    const isForBackend = new URL(request.url).pathname.startsWith(`${backendPath}/`)
    return isForBackend ? answer(request, opened) : documents(request)
  },
}
