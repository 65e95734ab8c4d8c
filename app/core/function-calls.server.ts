import { fromJSON } from 'seroval'
import { getServerFnById } from '#tanstack-start-server-fn-resolver'
import { refusal } from '~/server/http/refusal'

// What is refused here, the framework would take for a failure of ours, and write at length into the log.

const addresses = String(process.env.TSS_SERVER_FN_BASE)

/** Refuses to call a server function that isn't there, such as one of an earlier version. */
export async function insistOnFunction(request: Request) {
  const { pathname } = new URL(request.url)
  if (!pathname.startsWith(addresses)) return
  const [id = ''] = pathname.slice(addresses.length).split('/')
  await getServerFnById(id, { origin: 'client' }).catch(() => refuseCall('that is not there'))
}

/** Refuses to call one with what no page of ours would send. What each function takes, it checks itself. */
export async function insistOnReadable(request: Request) {
  const { pathname, searchParams } = new URL(request.url)
  if (!pathname.startsWith(addresses)) return request
  // Only pages have a use for the answer.
  if (!request.headers.has('x-tsr-serverfn')) refuseCall('by something else than a page')
  const hasBody = request.headers.has('content-type')
  const sent = hasBody ? await request.clone().text() : searchParams.get('payload')
  try {
    if (sent !== null) fromJSON(JSON.parse(sent))
  } catch {
    refuseCall('with unreadable input')
  }
  return request
}

function refuseCall(how: string): never {
  console.error(`A server function was called ${how}.`)
  throw refusal('request_malformed')
}
