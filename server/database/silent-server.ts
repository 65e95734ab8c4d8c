import { setTimeout } from 'node:timers/promises'
import pg from 'pg'

/**
 * Waits for what a connection was asked for as long as the server works on it. A host that vanished, as in a power cut,
 * never says that nothing will come: then the connection ends, and so do those that nobody uses, which are as old.
 */
export function unlessSilent<T>(answer: Promise<T>, client: pg.PoolClient, pool: pg.Pool) {
  let isOpen = true
  const watch = setInterval(async () => {
    if (await isAtWork(client, pool)) return
    // What the server has just answered may still be on its way: then the connection goes on.
    await setTimeout(1_000)
    if (!isOpen) return
    clearInterval(watch)
    void client.end()
    for (let idle = pool.idleCount; idle > 0; idle--)
      await pool.connect().then(
        (old) => old.release(true),
        () => {},
      )
  }, patience)
  return answer.finally(() => {
    isOpen = false
    clearInterval(watch)
  })
}

const patience = 5_000

/** Asked by a connection of its own. A server that refuses it is there, and busy. */
async function isAtWork(client: pg.PoolClient, { options }: pg.Pool) {
  const limits = { connectionTimeoutMillis: patience, query_timeout: patience }
  const other = new pg.Client({ ...options, ...limits }).on('error', () => {})
  try {
    await other.connect()
    const { rowCount } = await other.query(
      `select from pg_stat_activity where pid = $1 and state = 'active'`,
      ['processID' in client && client.processID],
    )
    return rowCount === 1
  } catch (error) {
    return error instanceof pg.DatabaseError
  } finally {
    void other.end()
  }
}
