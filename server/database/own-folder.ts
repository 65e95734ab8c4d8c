import { randomUUID } from 'node:crypto'
import { mkdir, mkdtemp, readdir, rename, rm, symlink } from 'node:fs/promises'
import { connect, createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { setTimeout } from 'node:timers/promises'

/**
 * Makes this process the only one that uses a folder, until it lets go or ends, in whatever way.
 *
 * Each process shows itself there by a socket, which answers only while the process lives, and then looks for
 * others. So of two that start together at least one sees the other.
 */
export async function ownFolder(folder: string): Promise<() => Promise<void>> {
  await mkdir(folder, { recursive: true })
  for (let tries = 1; ; tries++) {
    const { name, leave } = await showMyself(folder)
    const other = await findOther(folder, name)
    if (!other) return leave
    await leave()
    if (tries === 10)
      throw new Error(
        `Process ${other} is using the data in ${resolve(folder)}. End it first, or give this one another DATA_DIR.`,
      )
    // Perhaps it is just ending, or has started together with this one.
    await setTimeout(100 + Math.random() * 200)
  }
}

const nameOf = (process: string | number) => `in-use-by-${process}-`
const shown = new RegExp(`^${nameOf('(\\d+)')}`)

async function showMyself(folder: string) {
  const socket = createServer((visitor) => visitor.destroy()).unref()
  const name = nameOf(process.pid) + randomUUID()
  const hidden = `new-${randomUUID()}`
  await throughShortPath(folder, async (short) => {
    await new Promise<void>((listening, failed) => {
      socket.once('error', failed).listen(join(short, hidden), listening)
    })
  })
  // Only now, when it answers, may others find it.
  await rename(join(folder, hidden), join(folder, name))
  const leave = async () => {
    socket.close()
    await rm(join(folder, name), { force: true })
  }
  return { name, leave }
}

async function findOther(folder: string, mine: string) {
  for (const name of await readdir(folder)) {
    const process = name !== mine && shown.exec(name)?.[1]
    if (!process) continue
    if (await throughShortPath(folder, (short) => answers(join(short, name)))) return process
    await rm(join(folder, name), { force: true })
  }
}

function answers(path: string) {
  return new Promise<boolean>((answer) => {
    const visit = connect(path, () => {
      visit.destroy()
      answer(true)
    }).on('error', ({ code }: NodeJS.ErrnoException) => answer(code !== 'ECONNREFUSED' && code !== 'ENOENT'))
  })
}

/** The path of a socket may have about a hundred characters, that of a folder thousands. */
async function throughShortPath<T>(folder: string, work: (short: string) => Promise<T>) {
  const door = await mkdtemp(join(tmpdir(), 'tovera-'))
  try {
    await symlink(resolve(folder), join(door, 'd'))
    return await work(join(door, 'd'))
  } finally {
    await rm(door, { recursive: true })
  }
}
