import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { cpSync, existsSync, mkdtempSync, renameSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Database } from '~/server/database/database'
import { openEmbeddedDatabase } from '~/server/database/embedded'
import { migrate } from '~/server/database/migrate'

/** A server of its own, over a database that was filled first. */
export async function startOwnServer<Filled>(
  fill: (database: Database) => Promise<Filled>,
  settings: Record<string, string> = {},
) {
  const DATA_DIR = mkdtempSync(join(tmpdir(), 'tovera-own-server-'))
  cpSync(await preparedDatabase(), join(DATA_DIR, 'database'), { recursive: true })
  const database = await openEmbeddedDatabase(join(DATA_DIR, 'database'))
  const filled = await fill(database)
  await database.close()

  const server = spawn(process.execPath, ['scripts/start.js'], {
    env: { ...process.env, DATA_DIR, DATABASE_URL: '', PORT: '0', ...settings },
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  return {
    address: await addressOf(server),
    filled,
    end: async () => {
      server.kill('SIGTERM')
      await once(server, 'exit')
      rmSync(DATA_DIR, { recursive: true })
    },
  }
}

/** One for all to copy, which the first of them prepares in each run: making it anew takes most of a start. */
async function preparedDatabase(folder = 'test-results/prepared') {
  if (existsSync(folder)) return folder
  const unfinished = `${folder}-${process.pid}`
  const database = await openEmbeddedDatabase(unfinished)
  await migrate(database)
  await database.close()
  try {
    renameSync(unfinished, folder)
  } catch (error) {
    // Another worker may have been faster.
    if (!existsSync(folder)) throw error
  }
  return folder
}

async function addressOf({ stdout }: ChildProcess) {
  let said = ''
  for await (const text of stdout ?? []) {
    said += text
    const [address] = /http:\/\/\S+/.exec(said) ?? []
    if (address) return address
  }
  throw new Error(`The server ended: ${said}`)
}
