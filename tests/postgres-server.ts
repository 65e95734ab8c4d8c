import { execFileSync, spawn } from 'node:child_process'
import { once } from 'node:events'
import { chownSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout } from 'node:timers/promises'
import pg from 'pg'
import type { TestProject } from 'vitest/node'
import { findPostgres } from '~/scripts/postgres.js'

declare module 'vitest' {
  interface ProvidedContext {
    /** The folder in which a PostgreSQL server listens. */
    postgres?: string
  }
}

/** Runs a PostgreSQL server of its own for the tests, and removes it afterwards. */
export default async function startPostgres(project: TestProject) {
  const programs = findPostgres() ?? ''
  const folder = mkdtempSync(join(tmpdir(), 'tovera-postgres-'))
  const user = serverUser()
  if (user.uid !== undefined) chownSync(folder, user.uid, user.gid)
  const data = join(folder, 'data')
  execFileSync(
    join(programs, 'initdb'),
    ['-D', data, '-U', 'postgres', '-A', 'trust', '-E', 'UTF8', '--no-sync'],
    {
      ...user,
      cwd: folder,
    },
  )
  const options = {
    listen_addresses: '',
    unix_socket_directories: folder,
    fsync: 'off',
    max_connections: '300',
  }
  const given = Object.entries(options).flatMap(([name, value]) => ['-c', `${name}=${value}`])
  const server = spawn(join(programs, 'postgres'), ['-D', data, ...given], {
    ...user,
    cwd: folder,
    stdio: 'ignore',
  })
  await prepare(folder)
  project.provide('postgres', folder)

  return async () => {
    server.kill('SIGQUIT')
    await once(server, 'exit')
    rmSync(folder, { recursive: true })
  }
}

/** PostgreSQL refuses to run as root. */
function serverUser() {
  if (process.getuid?.() !== 0) return {}
  const id = (which: string) => Number(execFileSync('id', [which, 'postgres']))
  return { uid: id('-u'), gid: id('-g') }
}

/** Waits for the server, and adds an owner who may do no more than a hosted service allows. */
async function prepare(host: string) {
  for (let tries = 0; ; tries++) {
    const client = new pg.Client({ host, user: 'postgres', database: 'postgres' })
    try {
      await client.connect()
      await client.query('create role tovera login createrole')
      return await client.end()
    } catch (error) {
      if (tries === 100) throw error
      await setTimeout(100)
    }
  }
}
