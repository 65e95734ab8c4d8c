import { stat } from 'node:fs/promises'
import { join } from 'node:path'
import { z } from 'zod'
import { moveToServer } from '../database/move-to-server'
import { askOwner } from '../database/own-folder'
import { operatorCommand } from '../operators/operator-command'
import { readFeedsByHand } from '../products/feed-command'
import type { Service } from '../service'
import { readSettings } from '../settings'

const commands = { feed: readFeedsByHand, operator: operatorCommand, move: moveToServer }

const question = z.object({
  command: z.enum(['feed', 'operator', 'move']),
  words: z.array(z.string()),
  /** Where it was asked: files are named from there. */
  folder: z.string(),
})

/** Does what the command line asks, by way of the running server where the database is its own. */
export async function runCommand([command, ...words]: string[], open: () => Promise<Service>) {
  const asked = question.parse({ command, words, folder: process.cwd() })
  const { DATABASE_URL, DATA_DIR } = readSettings()
  await actAsOwnerOf(join(DATA_DIR, 'database'))
  const answer = DATABASE_URL ? undefined : await askOwner(DATA_DIR, JSON.stringify(asked))
  if (answer) return told(answer)
  const service = await open()
  try {
    return await commands[asked.command](words, service, asked.folder)
  } finally {
    await service.database.close()
  }
}

/** What root writes there, the server's own user could not read. */
async function actAsOwnerOf(folder: string) {
  const owner = await stat(folder).catch(() => undefined)
  if (!owner?.uid || process.getuid?.() !== 0) return
  process.setgid?.(owner.gid)
  process.setuid?.(owner.uid)
}

/** What the running server answers to a command. */
export async function answerCommand(asked: string, service: Service) {
  try {
    const { command, words, folder } = question.parse(JSON.parse(asked))
    return JSON.stringify({ said: await commands[command](words, service, folder) })
  } catch (error) {
    return JSON.stringify({ failed: error instanceof Error ? error.message : 'It could not be done.' })
  }
}

function told(answer: string) {
  const { said, failed } = z
    .object({ said: z.string().optional(), failed: z.string().optional() })
    .parse(JSON.parse(answer))
  if (failed) throw new Error(failed)
  return said ?? ''
}
