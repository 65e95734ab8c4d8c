import { threadRunning } from '../threads/thread'
import type { ReadBackup, SentBackup } from './reading-thread'
import readingThread from './reading-thread?thread'

/** The largest takes a second, on a busy machine several. */
const timeLimit = 30_000

const ask = threadRunning<SentBackup, ReadBackup | { refused: string }>(readingThread)

/** What to store of a backup, or what is wrong with it. Read in a thread, since nobody else is heard meanwhile. */
export const readBackup = (sent: SentBackup) => ask(sent, timeLimit)
