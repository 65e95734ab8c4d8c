/*
 * Shows that the embedded database counts a large new table by itself, without a restart. Only
 * intervals run on fake time, so the test can skip the wait.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, inject, test, vi } from 'vitest'
import { openEmbeddedDatabase } from './embedded'

test.skipIf(inject('postgres'))(
  'questions are planned for a large import soon after it came in',
  async () => {
    const place = await mkdtemp(join(tmpdir(), 'tovera-'))
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
    const database = await openEmbeddedDatabase(place)
    try {
      await database.asServer((query) =>
        query('create table gifts as select number from generate_series(1, 1000) number'),
      )
      // Lets the count that is due every 10 seconds come round. It only starts here, so its result
      // is asked for repeatedly below.
      vi.advanceTimersByTime(60_000)
      const known = () =>
        database.asServer((query) => query(`select from pg_stats where tablename = 'gifts'`))
      await vi.waitFor(async () => expect(await known()).toHaveLength(1), { timeout: 30_000 })
    } finally {
      vi.useRealTimers()
      await database.close()
      await rm(place, { recursive: true })
    }
  },
)
