import handler from '@tanstack/react-start/server-entry'
import { answer } from '~/server/http/answer'
import { backendPath } from '~/server/http/backend-path'
import { pageAnswer } from '~/server/http/page-answer'
import { service } from '~/server/service'

export { service }

export default {
  async fetch(request: Request) {
    const opened = await service()
    const isForBackend = new URL(request.url).pathname.startsWith(`${backendPath}/`)
    if (isForBackend) return answer(request, opened)

    const files: string[] = []
    const page = await handler.fetch(request, {
      onEarlyHints({ phase, hints }) {
        // Of the page and all around it, before any of them is rendered.
        if (phase === 'static')
          files.push(...hints.map(({ href, rel, as }) => `<${href}>; rel=${rel}; as=${as}`))
      },
    })
    return pageAnswer(page, files, request)
  },
}
