/*
 * Runs the folder check on a temporary folder, first without a database folder, then with a
 * writable file deep inside, and last with that file made read-only, which must be refused.
 */
import { chmod, mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { ensureDataFolder } from './data-folder'
import { readSettings } from './settings'

// Root may write everywhere.
test.skipIf(process.getuid?.() === 0)(
  'a file that the server may not write is named before it starts',
  async () => {
    const DATA_DIR = await mkdtemp(join(tmpdir(), 'tovera-'))
    onTestFinished(() => rm(DATA_DIR, { recursive: true }))
    const start = () => ensureDataFolder(readSettings({ DATA_DIR }))
    await start()
    const log = join(DATA_DIR, 'database/pg_wal')
    await mkdir(log, { recursive: true })
    await writeFile(join(log, '1'), '')
    await start()
    // The owner may still read the file, but ensureDataFolder asks for writing too.
    await chmod(join(log, '1'), 0o400)
    await expect(start()).rejects.toThrow(/pg_wal.1 can't be written: .* sudo chown -R/)
  },
)
