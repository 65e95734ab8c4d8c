import { randomUUID } from 'node:crypto'
import { once } from 'node:events'
import { access, constants, mkdir, mkdtemp, readdir, rename, rm, symlink } from 'node:fs/promises'
import { connect, createServer, type Socket } from 'node:net'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { text } from 'node:stream/consumers'
import { setTimeout } from 'node:timers/promises'

/**
 * Makes this process the only one that uses a folder, until it lets go or ends, in whatever way.
 *
 * Each process shows itself there by a socket, which answers only while the process lives, and then looks for
 * others. So of two that start together at least one sees the other.
 */
export async function ownFolder(folder: string, answer?: Answer): Promise<() => Promise<void>> {
  await mkdir(folder, { recursive: true })
  for (let tries = 1; ; tries++) {
    const { name, leave } = await showMyself(folder, answer)
    const other = await findOther(folder, name).catch(async (error) => {
      await leave()
      throw error
    })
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

/** What the process that uses a folder says to the question of another. */
export type Answer = (question: string) => Promise<string>

/** Asks the process that uses a folder; undefined when there is none. */
export async function askOwner(folder: string, question: string) {
  for (const name of await readdir(folder).catch(() => [])) {
    if (!shown.test(name)) continue
    const said = await throughShortPath(folder, name, (path) => {
      const visit = connect({ path, allowHalfOpen: true })
      visit.end(question)
      return text(visit).catch(() => undefined)
    })
    if (said) return said
  }
}

async function showMyself(folder: string, answer?: Answer) {
  const socket = createServer({ allowHalfOpen: true }, async (visitor) => {
    visitor.on('error', () => {})
    // Most only look whether anybody is here.
    const question = await heard(visitor).catch(() => '')
    visitor.end(question && answer ? await answer(question) : '')
  }).unref()
  const id = randomUUID().slice(0, 8)
  const name = nameOf(process.pid) + id
  const hidden = `new-${id}`
  await throughShortPath(folder, hidden, async (path) => {
    await new Promise<void>((listening, failed) => {
      socket.once('error', failed).listen(path, listening)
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

/** All that a visitor says. Reading them as a whole would close the line before the answer. */
async function heard(visitor: Socket) {
  let question = ''
  visitor.setEncoding('utf8').on('data', (part) => {
    question += part
  })
  await once(visitor, 'end')
  return question
}

async function findOther(folder: string, mine: string) {
  for (const name of await readdir(folder)) {
    const process = name !== mine && shown.exec(name)?.[1]
    if (!process) continue
    if (await throughShortPath(folder, name, answers)) {
      const isOurs = await access(join(folder, name), constants.W_OK).then(
        () => true,
        ({ code }) => code !== 'EACCES',
      )
      if (isOurs) return process
      throw new Error(
        `Another user's process ${process} is using the data in ${resolve(folder)}, or was when this copy was made. Once you are sure that no Tovera runs on it, delete ${join(resolve(folder), name)}.`,
      )
    }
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
async function throughShortPath<T>(folder: string, name: string, work: (path: string) => Promise<T>) {
  const path = join(folder, name)
  // Containers may write nowhere else.
  if (Buffer.byteLength(path) <= 100) return work(path)
  const door = await mkdtemp(join(tmpdir(), 'tovera-'))
  try {
    await symlink(resolve(folder), join(door, 'd'))
    return await work(join(door, 'd', name))
  } finally {
    await rm(door, { recursive: true })
  }
}
