import { refusal } from './refusal'

/** The bytes a request carries. A body that is too large is heard out, so that the answer arrives. */
export async function bytesOf(request: Request, limit: number) {
  const chunks: Uint8Array[] = []
  let size = 0
  for await (const chunk of request.body ?? []) {
    size += chunk.length
    if (size <= limit) chunks.push(chunk)
    else chunks.length = 0
  }
  if (size > limit) throw refusal('request_too_large', `The limit is ${limit} bytes.`)
  return Buffer.concat(chunks)
}
