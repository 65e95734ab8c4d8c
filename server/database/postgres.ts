import { setTimeout } from 'node:timers/promises'
import pg from 'pg'
import { takingTurns } from '../turns'
import { asText, type Database, DatabaseUnavailable, type Query } from './database'
import { unlessSilent } from './silent-server'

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

  const ask: Ask = (client, text, values) =>
    reach(() => unlessSilent(client.query(text, values), client, pool))

  async function transaction<T>(lock: string, work: (query: Query) => Promise<T>, gone?: AbortSignal) {
    gone?.throwIfAborted()
    const client = await begin(pool, ask, lock)
    const leave = () => void client.end()
    gone?.addEventListener('abort', leave)
    let broken = false
    try {
      const result = await work(queryOf(client, ask))
      const end = await ask(client, 'commit')
      if (end.command !== 'COMMIT')
        throw new Error('A statement of this transaction failed: nothing was saved.')
      return result
    } catch (error) {
      await ask(client, 'rollback').catch(() => {
        broken = true
      })
      throw error
    } finally {
      gone?.removeEventListener('abort', leave)
      client.release(broken)
    }
  }

  return {
    asServer: (work, gone) => inTurn(() => transaction(lockShared, work, gone)),
    alone: (work) => transaction(lockAlone, work),
    close: () => pool.end(),
  }
}

type Ask = (client: pg.PoolClient, text: string, values?: unknown[]) => Promise<pg.QueryResult>

/**
 * A connection that broke unnoticed is replaced by another: nothing has been asked of it yet. Whoever wants to be alone
 * tries again until no slow transaction runs.
 */
async function begin(pool: pg.Pool, ask: Ask, lock: string) {
  for (let others = pool.totalCount; ; ) {
    const client = await reach(() => pool.connect())
    try {
      await ask(client, `begin; ${lock}; ${hearOfNewRules}`)
      return client
    } catch (error) {
      client.release(true)
      if (error instanceof pg.DatabaseError && error.code === '55P03') await setTimeout(1_000)
      else if (others-- <= 0 || !(error instanceof DatabaseUnavailable)) throw error
    }
  }
}

// Held shared by every transaction, alone by the one that changes the rules: met halfway, they would deadlock.
const changingRules = 7_031_955
const lockShared = `select pg_advisory_xact_lock_shared(${changingRules})`
// While one waits to be alone, all who come later wait behind it: so never for long.
const lockAlone = `set local lock_timeout = 300; select pg_advisory_xact_lock(${changingRules}); set local lock_timeout to default`
// Names that changed during the wait are heard of with the next table that is opened, not with a function.
const hearOfNewRules = 'select from pg_namespace limit 0'

function queryOf(client: pg.PoolClient, ask: Ask): Query {
  return Object.assign(
    async (text: string, values: readonly unknown[] = []) => (await ask(client, text, [...values])).rows,
    { script: async (text: string) => void (await ask(client, text)) },
  )
}

async function reach<T>(ask: () => Promise<T>) {
  try {
    return await ask()
  } catch (error) {
    const answered = error instanceof pg.DatabaseError && !/^(08|57P)/.test(error.code ?? '')
    if (answered || error instanceof TypeError) throw error
    throw new DatabaseUnavailable('There is no connection to the database server.', '08006', error)
  }
}
