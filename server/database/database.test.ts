/*
 * Holds a `Database` to its promises: transactions are saved whole, values arrive as exact text,
 * and a lost connection is reported as `DatabaseUnavailable` and replaced. Tests that end
 * connections or wait beside other transactions run only where a Postgres server is given. The
 * last one puts a relay between client and server, which can fall silent without closing.
 */
import { once } from 'node:events'
import { type AddressInfo, connect, createServer, type Socket } from 'node:net'
import { join } from 'node:path'
import { expect, inject, test } from 'vitest'
import { testDatabase } from '~/tests/database'
import { DatabaseUnavailable } from './database'
import { openPostgresDatabase } from './postgres'

test('work is saved as a whole or not at all, even when it hides that a statement failed', async () => {
  const database = await testDatabase()
  const add = (email: string, then: string) =>
    database.asServer(async (query) => {
      await query('insert into users (email) values ($1)', [email])
      await query(then).catch(() => {})
    })
  await add('kept@example.test', 'select 1')
  // The division by zero aborts the transaction even though `add` swallows its error. The insert
  // before it is lost, so `asServer` has to reject.
  await expect(add('lost@example.test', 'select 1 / 0')).rejects.toThrow()
  const saved = await database.asServer((query) => query('select email from users'))
  expect(saved).toEqual([{ email: 'kept@example.test' }])
})

test('nobody stops the database by writing what it says when it stops', async () => {
  const database = await testDatabase()
  // Has the form that `givingUp` looks for in the embedded database: three words, a process number
  // in brackets, then PANIC.
  const last = '2026-12-24 18:00:00.000 UTC [42] PANIC:  could not write'
  const write = (words: string) => database.asServer((query) => query('select $1::text::uuid', [words]))
  for (const words of [last, `\n${last}`]) {
    // 22P02 is the plain error for a text that is no uuid. Getting it in the second round too
    // shows that the first did not stop the database.
    await expect(write(words)).rejects.toMatchObject({ code: '22P02' })
  }
})

test('values keep every digit', async () => {
  const database = await testDatabase()
  const [row] = await database.asServer((query) =>
    query(`select '2026-12-24 18:00:00.123456+00'::timestamptz as moment, '2026-12-24'::date as day,
      0.10::numeric as price, 9007199254740993::bigint as count`),
  )
  // As a JavaScript number the count would end in 992, and a `Date` would cut .123456 to .123.
  expect(row).toEqual({
    moment: '2026-12-24 18:00:00.123456+00',
    day: '2026-12-24',
    price: '0.10',
    count: '9007199254740993',
  })
})

test.runIf(inject('postgres'))(
  'a server that went away is told from a mistake, and found again',
  async () => {
    const database = await testDatabase()
    const end = (whose: string) =>
      database.asServer((query) =>
        query(
          `select pg_terminate_backend(pid) from pg_stat_activity where datname = current_database() and ${whose}`,
        ),
      )
    const ask = () => database.asServer((query) => query('select 1 as one'))
    await Promise.all(Array.from({ length: 10 }, ask))
    await end('pid <> pg_backend_pid()')
    await expect(end('pid = pg_backend_pid()')).rejects.toThrow(DatabaseUnavailable)
    expect(await ask()).toEqual([{ one: 1 }])
  },
)

test.runIf(inject('postgres'))('whoever waits to be alone holds up nobody else', async () => {
  const database = await testDatabase()
  const alone = await database.asServer(async () => {
    // Not awaited here: `alone` starts only when no other transaction runs, so the surrounding one
    // would wait for itself.
    const waiting = database.alone(async () => 'alone')
    for (let times = 0; times < 20; times++)
      await database.asServer((query) => query('select pg_sleep(0.05)'))
    // Wrapped in an object, because a promise returned bare from an async function is awaited
    // first, and the transaction would never end.
    return { waiting }
  })
  expect(await alone.waiting).toBe('alone')
})

test.runIf(inject('postgres'))('a server that vanished without a word holds nobody for long', async () => {
  const near = await testDatabase()
  const [here] = await near.asServer((query) => query<{ name: string }>('select current_database() as name'))
  // Some of it is done in the moment in which the server is asked whether it still is.
  const longWork = [6, ...Array.from({ length: 8 }, (_, place) => 5 + place / 200)].map((seconds) =>
    near.asServer(async (query) => {
      // Sleeps for 6 seconds, or for 5 to 5.035: slow work on a living server, which must not be
      // taken for a vanished one.
      await query(`select pg_sleep(${seconds})`)
      await query('select pg_sleep(0.2)')
    }),
  )
  const lines: Socket[] = []
  const line = createServer((caller) => {
    const server = connect(join(inject('postgres') ?? '', '.s.PGSQL.5432'))
    // `pipe` returns its target, so `lines` gathers both sockets of each connection.
    lines.push(caller.pipe(server), server.pipe(caller))
  }).listen(0, '127.0.0.1')
  await once(line, 'listening')
  const { port } = line.address() as AddressInfo
  const database = openPostgresDatabase(`postgres://tovera@127.0.0.1:${port}/${here?.name}`)
  const ask = () => database.asServer((query) => query('select 1 as one'))
  await Promise.all(Array.from({ length: 5 }, ask))

  const halfway = database.asServer(async (query) => {
    await query('select 1')
    // From here on only new connections are answered.
    for (const end of lines) end.unpipe().pause()
    // The sockets are still open but pass nothing on. No close or error reaches the client, which
    // has to give up on this statement by itself.
    await query('select 2')
  })
  await expect(halfway).rejects.toThrow(DatabaseUnavailable)
  expect(await Promise.all(Array.from({ length: 10 }, ask))).toHaveLength(10)
  await Promise.all(longWork)
  for (const end of lines) end.destroy()
  line.close()
  await database.close()
})
