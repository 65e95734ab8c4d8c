import { mkdir } from 'node:fs/promises'
import { PGlite, type Transaction } from '@electric-sql/pglite'
import type { Database, Query } from './database'

/** Postgres inside this process, kept in a folder, or in memory when no folder is given. */
export async function openEmbeddedDatabase(folder?: string): Promise<Database> {
  if (folder) await mkdir(folder, { recursive: true })
  const pglite = await PGlite.create({ dataDir: folder, parsers: asText })
  await pglite.exec(`set timezone to 'UTC'; set search_path to public, access`)
  return {
    transaction: (work) => pglite.transaction((transaction) => work(queryOf(transaction))),
    close: () => pglite.close(),
  }
}

// Dates and timestamps keep every digit only as text: a revision that loses its microseconds never matches.
const asText = Object.fromEntries([1082, 1083, 1114, 1184, 1266, 1700].map((type) => [type, String]))

function queryOf(transaction: Transaction): Query {
  return Object.assign(
    async <Row>(text: string, values: readonly unknown[] = []) =>
      (await transaction.query<Row>(text, [...values])).rows,
    { script: async (text: string) => void (await transaction.exec(text)) },
  )
}
