import { Worker } from 'node:worker_threads'

/** What a thread fills is free again once nobody has needed it for so long. */
const restAfter = 60_000
const resourceLimits = { maxOldGenerationSizeMb: 256 }

// On Linux this is about this thread and those it starts: whoever waits for a page comes first.
const comeLast = `if (process.platform === 'linux') require('node:os').setPriority(10)\n`

/**
 * Answers questions in a thread of its own, one at a time, each within a limit in milliseconds. Whatever a question
 * does to that thread, the next one gets a new one.
 */
export function threadRunning<Question, Answer>(code: string) {
  let thread: Worker | undefined
  let rest: NodeJS.Timeout | undefined
  let last: Promise<unknown> = Promise.resolve()

  // Answers don't say what they answer: of two questions at once, both would take the first.
  return function askInTurn(question: Question, limit: number): Promise<Answer> {
    const answer = last.then(() => ask(question, limit))
    last = answer.catch(() => {})
    return answer
  }

  async function ask(question: Question, limit: number) {
    clearTimeout(rest)
    const asked = thread ?? start()
    asked.ref()
    try {
      const answer = await answerOf<Answer>(asked, question, limit)
      if ('problem' in answer) throw new Error(answer.problem)
      return answer.found
    } finally {
      asked.unref()
      rest = setTimeout(end, restAfter).unref()
    }
  }

  function start() {
    const started = new Worker(comeLast + code, { eval: true, resourceLimits })
    // Unheard, an error there would end the server.
    started.on('error', () => {})
    started.on('exit', () => {
      if (thread === started) thread = undefined
    })
    thread = started
    return started
  }

  function answerOf<Answer>(asked: Worker, question: Question, limit: number) {
    return new Promise<{ found: Answer } | { problem: string }>((done, fail) => {
      const tooLong = setTimeout(() => {
        fail(new Error('This took too long to read.'))
        end()
      }, limit)
      const onExit = () => {
        clearTimeout(tooLong)
        fail(new Error('The thread that was reading has ended.'))
      }
      asked.once('exit', onExit)
      asked.once('message', (answer) => {
        clearTimeout(tooLong)
        asked.off('exit', onExit)
        done(answer)
      })
      asked.postMessage(question)
    })
  }

  function end() {
    void thread?.terminate()
    thread = undefined
  }
}
