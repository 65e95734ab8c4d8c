import { z } from 'zod'
import { asCaller } from '~/server/database/as-caller'
import { service } from '~/server/service'

export type Caller = { userId: string }

/** The one answer of a function of the database, asked with the caller's own rights, or with a visitor's. */
export async function ask<Answer>(
  caller: Caller | null,
  call: string,
  ...values: unknown[]
): Promise<Answer> {
  const { database } = await service()
  const [row] = await asCaller(database, caller?.userId ?? null, (query) =>
    query<{ answer: Answer }>(`select ${call} as answer`, values),
  )
  if (!row) throw new Error('The database answered nothing.')
  return row.answer
}

export const isId = (text: string) => z.uuid().safeParse(text).success
