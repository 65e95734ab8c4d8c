import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtemp, readdir, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createInterface } from 'node:readline'
import { afterAll, beforeAll, expect, inject, test, vi } from 'vitest'
import { openDatabase } from './open-database'
import { askOwner, ownFolder } from './own-folder'

let folder: string
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'tovera-'))
})
afterAll(() => rm(folder, { recursive: true }))

test.skipIf(inject('postgres'))('of many processes that want a folder at once, one gets it', async () => {
  const long = join(folder, 'a-long-name-'.repeat(12))
  const attempts = await Promise.allSettled(Array.from({ length: 5 }, () => ownFolder(long)))
  const owners = attempts.flatMap((attempt) => (attempt.status === 'fulfilled' ? [attempt.value] : []))
  expect(owners).toHaveLength(1)
  await owners[0]?.()
  expect(await readdir(long)).toEqual([])
})

test.skipIf(inject('postgres'))('a folder is held and asked where nothing else can be written', async () => {
  vi.stubEnv('TMPDIR', '/proc')
  const leave = await ownFolder(folder, async (question) => `${question}, yes`)
  expect(await askOwner(folder, 'there')).toBe('there, yes')
  await leave()
  vi.unstubAllEnvs()
})

test.skipIf(inject('postgres'))(
  'a database outlives a killed process and a full disk with all that was saved',
  async () => {
    const data = join(folder, 'data')
    const first = writer(data)
    await first.says(20)
    first.process.kill('SIGSTOP')
    expect(await writer(data).end()).toEqual([
      expect.stringMatching(`^Process ${first.process.pid} is using`),
    ])
    first.process.kill('SIGKILL')
    const savedAtFirst = (await first.end()).length - 1

    // No file may grow beyond 12 MB: to the database that is a full disk.
    const [found, ...words] = await writer(data, 'ulimit -f 24576').end()
    // The last one may have been saved without a word of it getting out.
    expect([savedAtFirst, savedAtFirst + 1]).toContain(Number(found))
    expect(words.at(-1)).toBe('53100')

    const database = await openDatabase({ DATA_DIR: data })
    // Without this map the next read would have to write it, and fail when the disk is full.
    const map = await database.asServer((query) =>
      query(`select pg_relation_size('users', 'vm') > 0 as made`),
    )
    expect(map).toEqual([{ made: true }])
    const users = await database.asServer((query) => query('select from users'))
    await database.close()
    expect(users).toHaveLength(Number(found) + words.filter((word) => word === 'saved').length)
  },
  120_000,
)

test.skipIf(inject('postgres'))('a first start that was ended halfway blocks no later one', async () => {
  const data = join(folder, 'first')
  const first = writer(data)
  const isBegun = async () => (await readdir(data)).some((name) => name.startsWith('database'))
  await expect.poll(() => isBegun().catch(() => false), { timeout: 60_000 }).toBe(true)
  first.process.kill('SIGKILL')
  await first.end()
  const database = await openDatabase({ DATA_DIR: data })
  expect(await database.asServer((query) => query('select from users'))).toEqual([])
  await database.close()
})

/** A process that adds to the database in a folder until it is stopped, one way or another. */
function writer(data: string, limit = 'true') {
  const process: ChildProcess = spawn(
    'sh',
    ['-c', `${limit}; exec node tests/writing-process.js "$0"`, data],
    {
      stdio: ['ignore', 'pipe', 'inherit'],
    },
  )
  const words: string[] = []
  const lines = createInterface({ input: process.stdout ?? expect.fail() }).on('line', (line) =>
    words.push(line),
  )
  return {
    process,
    async says(lineCount: number) {
      while (words.length < lineCount) await once(lines, 'line')
    },
    /** All it said until it ended. */
    async end() {
      await once(lines, 'close')
      return words
    },
  }
}
