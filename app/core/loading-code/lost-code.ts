import { BackendError } from '../backend/backend-error'
import { fetchWithin } from '../network/fetch-within'

/** A file of the application that got lost on the way. Its import may be tried again. */
export class LostCode extends BackendError {
  constructor(readonly file: string) {
    super('The network lost a part of the application.', { code: 'no_connection' })
  }
}

/**
 * Fetches a file into the browser's cache, where an import finds it. A bad line often brings the second time what it
 * lost the first.
 */
export async function fetchWhole(file: string) {
  for (const pause of [300, 1_200, 0]) {
    const answer = await fetchWithin(20_000)(file).catch(() => null)
    // After an update only a new document knows the names of the files. By these words the router loads one, once for
    // each file.
    if (answer?.status === 404) throw new TypeError(`Failed to fetch dynamically imported module: ${file}`)
    if (answer && (await isWhole(answer))) return
    if (pause) await new Promise((done) => setTimeout(done, pause))
  }
  throw new LostCode(file)
}

/** A hotel's sign-in page or a resting server answers with a page in place of the file. */
const isWhole = (answer: Response) =>
  answer.ok &&
  !answer.headers.get('content-type')?.startsWith('text/html') &&
  answer.blob().then(
    () => true,
    () => false,
  )
