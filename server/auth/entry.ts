import { z } from 'zod'
import { BackendError } from '~/app/core/backend/backend-error'

/** What a page sent, checked. Only JSON counts: a form on somebody else's site can't send it. */
export async function entryOf<Schema extends z.ZodType>(
  request: Request,
  schema: Schema,
): Promise<z.infer<Schema>> {
  const isJson = request.headers.get('content-type')?.startsWith('application/json')
  const entry = schema.safeParse(isJson ? await request.json().catch(() => null) : null)
  if (entry.success) return entry.data
  throw new BackendError('This request is not complete.', { code: 'bad_request', status: 400 })
}

export const captchaToken = z.string().max(2048).optional()

/** People type their address with capitals and spaces, and mean the same. */
export const emailAddress = z
  .string()
  .max(320)
  .transform((typed) => typed.trim().toLowerCase())

/** What the user keeps with their own record. */
export const metadata = z
  .record(z.string(), z.unknown())
  .refine((given) => JSON.stringify(given).length <= 10_000)
  .optional()
