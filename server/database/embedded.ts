import { existsSync, readdirSync } from 'node:fs'
import { join } from 'node:path'
import { PGlite, type Transaction } from '@electric-sql/pglite'
import { takingTurns } from '../turns'
import { asText, type Database, DatabaseUnavailable, type Query } from './database'
import { makeFolder } from './new-folder'
import { isDiskFull } from './room-on-disk'
import { inFolder } from './synced-folder'

/**
 * Postgres inside this process, kept in a folder, or in memory: empty, or as a copy. When it can't go on, as on a
 * full disk, it refuses whatever is asked from then on and says why, once, to `stopped`.
 */
export async function openEmbeddedDatabase(
  place?: string | Blob,
  stopped?: (reason: DatabaseUnavailable) => void,
): Promise<Database> {
  let end: DatabaseUnavailable | undefined
  if (typeof place === 'string' && !existsSync(place)) await ask(() => makeFolder(place))
  const pglite = new PGlite({
    ...(typeof place === 'string' ? inFolder(place) : { loadDataDir: place }),
    parsers: asText,
    onStderr(line) {
      const reason = givingUp.exec(line)?.[1]
      if (reason && !end) stop(new DatabaseUnavailable(`The database had to stop: ${reason}.`, '53100'))
      return true
    },
  })

  function stop(reason: DatabaseUnavailable) {
    end = reason
    // Postgres gave up in the middle of a statement: from another one it would never return.
    pglite.execProtocolRawSync = () => {
      throw reason
    }
    stopped?.(reason)
  }

  async function ask<T>(work: () => Promise<T>) {
    try {
      const answer = await work()
      if (end) throw end
      return answer
    } catch (error) {
      if (isReadOnly(error)) throw new DatabaseUnavailable(diskIsFull, '53100')
      if (end || error instanceof Error) throw end ?? error
      // Files that could not be written fail without a word.
      throw new DatabaseUnavailable('The database could not be written. Is the disk full?', '53100', error)
    }
  }

  const queryOf = (transaction: Transaction): Query =>
    Object.assign(
      async <Row>(text: string, values: readonly unknown[] = []) =>
        (await ask(() => transaction.query<Row>(text, [...values]))).rows,
      { script: async (text: string) => void (await ask(() => transaction.exec(text))) },
    )
  const inTurn = takingTurns(1)
  let longestLog = 8
  const transaction = <T>(work: (query: Query) => Promise<T>, gone?: AbortSignal) =>
    inTurn(async () => {
      gone?.throwIfAborted()
      if (typeof place === 'string' && lengthOfLog(place) > longestLog) {
        await ask(() => pglite.exec('checkpoint'))
        // Files that wait to be written anew stay, dozens of them after a busy time in an earlier version.
        longestLog = Math.max(longestLog, lengthOfLog(place))
      }
      return ask(() => pglite.transaction((transaction) => work(queryOf(transaction))))
    })
  let wasFull = false
  /** On a full disk everything can still be read. */
  const readOnlyIfFull = async (query: Query) => {
    const isFull = typeof place === 'string' && isDiskFull(place)
    if (isFull !== wasFull) console.error(isFull ? diskIsFull : 'There is room on the disk again.')
    wasFull = isFull
    if (isFull) await query.script('set transaction read only')
  }

  // It runs in this process, so while it answers one question nobody else is heard.
  const settings = `set timezone to 'UTC'; set search_path to public, access; set tovera.patience to '700 ms'`
  await ask(() => pglite.exec(settings))
  const upkeep = typeof place === 'string' ? await keepFast(pglite, place) : []
  return {
    asServer: (work, gone) =>
      transaction(async (query) => {
        await readOnlyIfFull(query)
        return work(query)
      }, gone),
    alone: (work) => transaction(work),
    async close() {
      for (const timer of upkeep) clearInterval(timer)
      if (!end) await pglite.close()
    },
  }
}

const diskIsFull = 'The disk is full: everything can be read, but nothing is saved until there is room.'

const isReadOnly = (error: unknown) => error instanceof Error && 'code' in error && error.code === '25006'

// A server lets go of its log by itself. Here it would hold every change since the start.
const lengthOfLog = (folder: string) => readdirSync(join(folder, 'pg_wal')).length

/** Tidies the database and counts what is in it, now and from time to time. A server does both by itself. */
async function keepFast(pglite: PGlite, folder: string) {
  // Both write down what they do.
  const unlessFull = (work: (pglite: PGlite) => Promise<unknown>) => async () => {
    if (isDiskFull(folder)) return
    await work(pglite).catch((error) => console.error('The database could not be tidied.', error))
  }
  const [tidyUp, count] = [unlessFull(tidy), unlessFull(countRows)]
  await tidyUp()
  await count()
  return [setInterval(tidyUp, 60 * 60 * 1_000).unref(), setInterval(count, 10_000).unref()]
}

// Without it, reads grow slower with every change, and the first one after a change writes a file, which fails when the
// disk is full.
const tidy = (pglite: PGlite) => pglite.exec('vacuum')

// Questions are planned by how much there is: for a table that looks small, one of 20,000 gifts takes ten times as long.
async function countRows(pglite: PGlite) {
  const { rows } = await pglite.query<{ name: string }>(muchChanged)
  for (const { name } of rows) await pglite.exec(`analyze ${name}`)
}

// What was counted before the start is forgotten.
const muchChanged = `
  select relid::regclass as name from pg_stat_user_tables join pg_class on oid = relid
  where n_mod_since_analyze > 50 + reltuples / 10 or last_analyze is null and reltuples > 50`

// After the time and the process. Further on in a line it may be somebody's own words.
const givingUp = /^\S+ \S+ \S+ \[\d+\] (?:FATAL|PANIC): +(.*)/
