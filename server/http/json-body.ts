import { z } from 'zod'
import { takingTurns } from '../turns'
import { bytesOf, little } from './bytes-of'
import { readJson } from './read-json'
import { refusal } from './refusal'

/** What an endpoint takes beyond the usual, which is plenty for what people type. */
export interface Allowance {
  /** Of the whole body, in bytes. */
  limit?: number
  /** Refuses whoever may not send more than the usual, before it is read. */
  insist?: () => Promise<unknown>
}

/** What a request carries, checked. */
export async function jsonBody<Schema extends z.ZodType>(
  request: Request,
  schema: Schema,
  { limit = little, insist }: Allowance = {},
) {
  const bytes = await bytesOf(request, limit, insist)
  const check = async () => schema.safeParse(plain(readJson(bytes)))
  const body = await (bytes.length > little ? inTurn(check) : check())
  if (body.success) return body.data
  throw refusal('request_malformed', z.prettifyError(body.error).slice(0, 1000))
}

// Nobody else is heard while one body is checked.
const inTurn = takingTurns(1)

function plain(body: unknown) {
  if (isPlain(body, 20)) return body
  throw refusal('request_too_large', 'The body is nested too deeply, or a text in it is too long.')
}

/** Deep nesting and endless texts can keep a database busy for long, or break it. */
const isPlain = (value: unknown, levels: number): boolean =>
  typeof value === 'object' && value !== null
    ? levels > 0 && Object.values(value).every((inner) => isPlain(inner, levels - 1))
    : typeof value !== 'string' || value.length <= 20_000
