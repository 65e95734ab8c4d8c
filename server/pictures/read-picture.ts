import { Worker } from 'node:worker_threads'
import type { PictureText } from '~/app/planning/scanning/picture-text'
import readingThread from './reading-thread.cjs?raw'

/** Dense print takes longer than anybody waits. */
const timeLimit = 20_000
/** Reading fills 300 MB, which are free again once nobody needs it. */
const restAfter = 60_000

let thread: Worker | undefined
let rest: NodeJS.Timeout | undefined

/**
 * The text on a JPEG, read in a thread of its own: one picture at a time. Whatever a picture does to that thread, the
 * next one gets a new one.
 */
export async function readPicture(jpeg: Uint8Array, limit = timeLimit): Promise<PictureText> {
  clearTimeout(rest)
  const reader = thread ?? startThread()
  reader.ref()
  try {
    const answer = await answerOf(reader, jpeg, limit)
    if ('problem' in answer) throw new Error(answer.problem)
    return answer
  } finally {
    reader.unref()
    rest = setTimeout(endThread, restAfter).unref()
  }
}

function startThread() {
  const reader = new Worker(readingThread, { eval: true })
  // Unheard, an error there would end the server.
  reader.on('error', () => {})
  reader.on('exit', () => {
    if (thread === reader) thread = undefined
  })
  thread = reader
  return reader
}

function answerOf(reader: Worker, jpeg: Uint8Array, limit: number) {
  return new Promise<PictureText | { problem: string }>((done, fail) => {
    const tooLong = setTimeout(() => {
      fail(new Error('This picture took too long to read.'))
      endThread()
    }, limit)
    const onExit = () => {
      clearTimeout(tooLong)
      fail(new Error('The thread that reads pictures has ended.'))
    }
    reader.once('exit', onExit)
    reader.once('message', (answer) => {
      clearTimeout(tooLong)
      reader.off('exit', onExit)
      done(answer)
    })
    reader.postMessage(jpeg)
  })
}

function endThread() {
  void thread?.terminate()
  thread = undefined
}
