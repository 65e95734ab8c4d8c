import pg from 'pg'
import { takingTurns } from '../turns'
import { asText, type Database, DatabaseUnavailable, type Query } from './database'

/** A PostgreSQL server, reached through a pool of connections. */
export function openPostgresDatabase(url: string): Database {
  const connections = 10
  const inTurn = takingTurns(connections)
  const pool = new pg.Pool({
    connectionString: url,
    max: connections,
    // The server looks every second whether a connection that it works for is still there.
    // Compiling a query takes longer than any of ours.
    options: `-c jit=off -c timezone=UTC -c search_path=public,access -c idle_in_transaction_session_timeout=60000
      -c client_connection_check_interval=1000`,
    connectionTimeoutMillis: 10_000,
    keepAlive: true,
    // Pages ask every half a minute. A new connection knows no plans yet.
    idleTimeoutMillis: 600_000,
    types: { getTypeParser: (type, format) => asText[type] ?? pg.types.getTypeParser(type, format) },
  })
  // A connection that breaks fails the query that needs it next; unheard, it would end the whole process.
  pool.on('error', () => {})
  pool.on('connect', (client) => client.on('error', () => {}))

  async function transaction<T>(lock: string, work: (query: Query) => Promise<T>, gone?: AbortSignal) {
    gone?.throwIfAborted()
    const client = await begin(pool, lock)
    const leave = () => void client.end()
    gone?.addEventListener('abort', leave)
    let broken = false
    try {
      const result = await work(queryOf(client))
      const end = await reach(() => client.query('commit'))
      if (end.command !== 'COMMIT')
        throw new Error('A statement of this transaction failed: nothing was saved.')
      return result
    } catch (error) {
      await client.query('rollback').catch(() => {
        broken = true
      })
      throw error
    } finally {
      gone?.removeEventListener('abort', leave)
      client.release(broken)
    }
  }

  return {
    transaction: (work, gone) => inTurn(() => transaction('pg_advisory_xact_lock_shared', work, gone)),
    alone: (work) => transaction('pg_advisory_xact_lock', work),
    close: () => pool.end(),
  }
}

/** A connection that broke unnoticed is replaced by another: nothing has been asked of it yet. */
async function begin(pool: pg.Pool, lock: string) {
  for (let others = pool.totalCount; ; others--) {
    const client = await reach(() => pool.connect())
    try {
      await reach(() => client.query(`begin; select ${lock}(${changingRules}); ${hearOfNewRules}`))
      return client
    } catch (error) {
      client.release(true)
      if (others <= 0 || !(error instanceof DatabaseUnavailable)) throw error
    }
  }
}

// Held shared by every transaction, alone by the one that changes the rules: met halfway, they would deadlock.
const changingRules = 7_031_955
// Names that changed during the wait are heard of with the next table that is opened, not with a function.
const hearOfNewRules = 'select from pg_namespace limit 0'

function queryOf(client: pg.PoolClient): Query {
  return Object.assign(
    async (text: string, values: readonly unknown[] = []) =>
      (await reach(() => client.query(text, [...values]))).rows,
    { script: async (text: string) => void (await reach(() => client.query(text))) },
  )
}

async function reach<T>(ask: () => Promise<T>) {
  try {
    return await ask()
  } catch (error) {
    const answered = error instanceof pg.DatabaseError && !/^(08|57P)/.test(error.code ?? '')
    if (answered || error instanceof TypeError) throw error
    throw new DatabaseUnavailable('The database server does not answer.', '08006', error)
  }
}
