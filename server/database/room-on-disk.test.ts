import fs from 'node:fs'
import { mkdtemp, rm } from 'node:fs/promises'
import { syncBuiltinESMExports } from 'node:module'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, expect, inject, test, vi } from 'vitest'
import { openEmbeddedDatabase } from './embedded'

const megabyte = 1024 * 1024

/** Has the disk say that so much of it is free. */
function leave(megabytes: number) {
  vi.spyOn(fs, 'statfsSync').mockReturnValue({ bavail: megabytes, bsize: megabyte } as fs.StatsFs)
  syncBuiltinESMExports()
}

afterEach(() => {
  vi.restoreAllMocks()
  syncBuiltinESMExports()
})

test.skipIf(inject('postgres'))(
  'the log of changes takes no more room in time, and from a full disk everything can still be read',
  async () => {
    vi.spyOn(console, 'error').mockReturnValue()
    const place = await mkdtemp(join(tmpdir(), 'tovera-room-'))
    const database = await openEmbeddedDatabase(place)
    const ask = (text: string) => database.asServer((query) => query(text))
    const save = () => ask('insert into notes values (1)')
    await ask('create table notes (note integer)')
    // Each begins another file of the log.
    for (let times = 0; times < 20; times++) await save().then(() => ask('select pg_switch_wal()'))
    expect(fs.readdirSync(join(place, 'pg_wal')).length).toBeLessThan(12)

    // Files that no end of a log takes away are no reason to write everything down again for each question.
    for (let file = 0; file < 10; file++) fs.writeFileSync(join(place, 'pg_wal', `kept-${file}`), '')
    const written = () => ask('select redo_lsn from pg_control_checkpoint()')
    expect(await written()).toEqual(await written())

    leave(10)
    await expect(save()).rejects.toMatchObject({ code: '53100' })
    expect(await ask('select note from notes')).toHaveLength(20)
    leave(1000)
    await save()
    expect(await ask('select note from notes')).toHaveLength(21)
    await database.close()
    await rm(place, { recursive: true })
  },
)
