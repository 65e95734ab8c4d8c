import { z } from 'zod'
import { refusal } from './refusal'

// A backup of 10 MiB travels as a text within JSON, which doubles it at most.
const limit = 21 * 1024 * 1024

/** What a request carries, checked. A body that is too large is heard out, so that the answer arrives. */
export async function jsonBody<Schema extends z.ZodType>(request: Request, schema: Schema) {
  const decoder = new TextDecoder()
  let size = 0
  let text = ''
  for await (const chunk of request.body ?? []) {
    size += chunk.length
    text = size > limit ? '' : text + decoder.decode(chunk, { stream: true })
  }
  if (size > limit) throw refusal('request_too_large', `The limit is ${limit} bytes.`)
  const body = schema.safeParse(parse(text + decoder.decode()))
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
