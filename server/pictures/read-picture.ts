import type { PictureText } from '~/app/planning/scanning/picture-text'
import { threadRunning } from '../threads/thread'
import readingThread from './reading-thread.cjs?raw'

/** Dense print takes longer than anybody waits. */
const timeLimit = 20_000

/** Reading fills 300 MB, so there is one thread for all. */
const ask = threadRunning<Uint8Array, PictureText>(readingThread)

/** The text on a JPEG: one picture at a time. */
export const readPicture = (jpeg: Uint8Array, limit = timeLimit) => ask(jpeg, limit)
