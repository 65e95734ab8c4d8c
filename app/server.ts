import handler from '@tanstack/react-start/server-entry'
import { answer } from '~/server/http/answer'
import { backendPath } from '~/server/http/backend-path'
import { service } from '~/server/service'

export { service }

export default {
  async fetch(request: Request) {
    const opened = await service()
    const isForBackend = new URL(request.url).pathname.startsWith(`${backendPath}/`)
    return isForBackend ? answer(request, opened) : handler.fetch(request)
  },
}
