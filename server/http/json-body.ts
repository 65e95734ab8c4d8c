import { z } from 'zod'
import { bytesOf } from './bytes-of'
import { refusal } from './refusal'

// A backup of 10 MiB travels as a text within JSON, which doubles it at most.
const limit = 21 * 1024 * 1024

/** What a request carries, checked. */
export async function jsonBody<Schema extends z.ZodType>(request: Request, schema: Schema) {
  const text = (await bytesOf(request, limit)).toString()
  const body = schema.safeParse(parse(text))
  if (body.success) return body.data
  throw refusal('request_malformed', z.prettifyError(body.error))
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    throw refusal('request_malformed', 'The body is not JSON.')
  }
}
