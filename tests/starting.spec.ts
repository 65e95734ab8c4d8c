/*
 * Spawns real server processes on temporary folders and checks what outlasts a crash, a second
 * start and an update. `start` resolves with the address that a server prints, and `guest` signs
 * in over HTTP and returns `asks`, which can carry the same session to another address. Each
 * spawned process is pushed to `servers`, so that none outlives its test.
 */
import { type ChildProcess, spawn } from 'node:child_process'
import { randomUUID } from 'node:crypto'
import { once } from 'node:events'
import { mkdir, mkdtemp, readdir, utimes } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { removeOldBuilds, serverOn } from '../scripts/build.js'
import { expect, test } from './test'

test.skip(({ isMobile }) => isMobile, 'No screen is involved.')

test('a crash in the middle of a hundred writes loses none that was confirmed', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'tovera-'))
  const server = await start(folder)
  const anna = await guest(server.address)
  const household_id = await anna.asks('procedures/ensure_default_household', {})
  const confirmed: string[] = []
  const add = async () => {
    const person = { id: randomUUID(), household_id, name: 'Grandma' }
    await anna.asks('tables/rooms', { action: 'insert', values: [person] })
    // `push` returns the new length, so the kill happens exactly once, at the fiftieth
    // confirmation, while other requests may still be on their way.
    if (confirmed.push(person.id) === 50) server.kill()
  }
  // Requests cut off by the kill reject, so `Promise.all` would end the test here.
  await Promise.allSettled(Array.from({ length: 100 }, add))
  // Had all hundred been confirmed, the crash would have interrupted nothing, and the check below
  // would prove little.
  expect(confirmed.length).toBeLessThan(100)

  const next = await start(folder)
  const kept = await anna.asks('tables/rooms', { action: 'read', columns: ['id'] }, next.address)
  // More rows than confirmed ones are allowed: a write can be stored although its answer never
  // arrived.
  expect(kept.map(({ id }: { id: string }) => id)).toEqual(expect.arrayContaining(confirmed))

  await test.step('a second server refuses the same folder, and the first goes on', async () => {
    await expect(start(folder)).rejects.toThrow(/is using the data/)
    expect(await anna.asks('procedures/list_my_households', {}, next.address)).toHaveLength(1)
  })

  await test.step('a taken port is all that a third one speaks of', async () => {
    // The folder is fresh, so the port is the only thing in conflict.
    const third = start(await mkdtemp(join(tmpdir(), 'tovera-')), new URL(next.address).port)
    await expect(third).rejects.toThrow(/^\s*Port \d+ is taken\..*\s*$/)
  })
})

test('updates leave a server what it runs on, however long ago it started', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'tovera-'))
  // The dates run from January to April 2025, so `served` is the oldest of the four.
  for (const [month, build] of ['served', 'left', 'older', 'newest'].entries()) {
    await mkdir(join(folder, build))
    await utimes(join(folder, build), 0, new Date(2025, month))
  }
  // Stands in for a running server by its process title alone. The empty line is printed after the
  // title is set, so waiting for output means waiting for the title.
  const server = spawn(process.execPath, [
    '-e',
    `process.title = '${serverOn('served')}'; console.log(); setInterval(() => {}, 1e3)`,
  ])
  servers.push(server)
  await once(server.stdout, 'data')
  removeOldBuilds(folder)
  // `left` goes although it is newer than `served`, which stays because a process runs on it.
  expect(await readdir(folder)).toEqual(['newest', 'older', 'served'])
})

const servers: ChildProcess[] = []
test.afterEach(() => {
  for (const server of servers) server.kill('SIGKILL')
})

/** Starts a server of its own, as `npm start` does. */
async function start(DATA_DIR: string, PORT = '0') {
  // Port 0 lets the system pick a free one, so servers can run side by side.
  const server = spawn(process.execPath, ['scripts/start.js'], {
    env: { ...process.env, PORT, DATA_DIR },
  })
  servers.push(server)
  let said = ''
  const address = await new Promise<string>((ready, failed) => {
    const listen = (chunk: Buffer) => {
      said += chunk
      const [found] = said.match(/http:\S+/) ?? []
      if (found) ready(found)
    }
    server.stdout.on('data', listen)
    server.stderr.on('data', listen)
    // A server that ends before it names an address rejects with all it printed, which the tests
    // above match. After `ready`, this changes nothing.
    server.on('close', () => failed(new Error(said)))
  })
  return { address, kill: () => server.kill('SIGKILL') }
}

async function guest(home: string) {
  const post = (address: string, path: string, body: object, headers = {}) =>
    fetch(`${address}/backend/v1/${path}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json', ...headers },
      body: JSON.stringify(body),
    })
  const signIn = await post(home, 'auth/guest', {})
  const [cookie, key = ''] = signIn.headers.getSetCookie().map((set) => set.split(';')[0])
  const headers = { 'x-tovera-key': key.replace(/.*=/, ''), cookie }
  return {
    asks: async (path: string, body: object, address = home) => {
      const answer = await post(address, path, body, headers)
      if (!answer.ok) throw new Error(await answer.text())
      return answer.json()
    },
  }
}
