import pg from 'pg'
import type { Database, Query } from './database'

/** A PostgreSQL server, reached through a pool of connections. */
export function openPostgresDatabase(url: string): Database {
  const pool = new pg.Pool({
    connectionString: url,
    options: '-c timezone=UTC -c search_path=public,access',
    types: {
      getTypeParser: (type, format) => (asText.has(type) ? String : pg.types.getTypeParser(type, format)),
    },
  })
  // A connection that breaks fails the query that needs it next; unheard, it would end the whole process.
  pool.on('error', () => {})
  pool.on('connect', (client) => client.on('error', () => {}))
  return {
    async transaction(work) {
      const client = await pool.connect()
      let broken: Error | undefined
      try {
        await client.query('begin')
        const result = await work(queryOf(client))
        await client.query('commit')
        return result
      } catch (error) {
        await client.query('rollback').catch((failure: Error) => {
          broken = failure
        })
        throw error
      } finally {
        client.release(broken)
      }
    },
    close: () => pool.end(),
  }
}

// Dates and timestamps keep every digit only as text: a revision that loses its microseconds never matches.
const asText = new Set([1082, 1083, 1114, 1184, 1266, 1700])

function queryOf(client: pg.PoolClient): Query {
  return Object.assign(
    async (text: string, values: readonly unknown[] = []) => (await client.query(text, [...values])).rows,
    { script: async (text: string) => void (await client.query(text)) },
  )
}
