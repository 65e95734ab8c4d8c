import { getServerFnById } from '#tanstack-start-server-fn-resolver'
import { refusal } from '~/server/http/refusal'

const addresses = String(process.env.TSS_SERVER_FN_BASE)

/**
 * Refuses to call a server function that isn't there, such as one of an earlier version: the framework would take it
 * for a failure of ours.
 */
export async function insistOnFunction(request: Request) {
  const { pathname } = new URL(request.url)
  if (!pathname.startsWith(addresses)) return
  const [id = ''] = pathname.slice(addresses.length).split('/')
  await getServerFnById(id, { origin: 'client' }).catch(() => {
    console.error('A server function was called that is not there.')
    throw refusal('request_malformed')
  })
}
