import { refusal } from './refusal'

/** Twenty thousand ids, the most that a page sends, come to 60,000 for a server function. */
const mostParts = 100_000

/** The JSON in a body. A million brackets take a second to read, and nobody else is heard meanwhile: so they are counted first. */
export function readJson(body: Uint8Array): unknown {
  if (countParts(body) > mostParts) throw refusal('request_too_large', 'There are too many values in it.')
  try {
    return JSON.parse(Buffer.from(body).toString())
  } catch {
    throw refusal('request_malformed', 'The body is not JSON.')
  }
}

const [quotationMark, comma, bracket, backslash, brace] = Buffer.from('",[\\{')

/** Lists, objects and what stands between commas in them, but not in texts. */
function countParts(json: Uint8Array) {
  let parts = 0
  let isInText = false
  for (let at = 0; at < json.length; at++) {
    const byte = json[at]
    // Whatever comes next doesn't end the text.
    if (byte === backslash) at++
    else if (byte === quotationMark) isInText = !isInText
    else if (!isInText && (byte === comma || byte === bracket || byte === brace)) parts++
  }
  return parts
}
