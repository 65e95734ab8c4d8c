import { threadRunning } from '~/server/threads/thread'
import { takingTurns } from '~/server/turns'
import type { PageProduct, ShopPage } from './reading-thread'
import readingThread from './reading-thread?thread'

/** Shop pages take a tenth of a second, on a busy machine more. One that was made to take longer is given up. */
const timeLimit = 10_000

// Nobody takes both places.
const inTurn = takingTurns(2)
const newReader = () => threadRunning<ShopPage, PageProduct>(readingThread)
const resting: ReturnType<typeof newReader>[] = []

/** The product that a page is about. Whatever a stranger's page does, it costs no more than its time in a thread. */
export const readProduct = (page: ShopPage, limit = timeLimit) =>
  inTurn(async () => {
    const read = resting.pop() ?? newReader()
    try {
      return await read(page, limit)
    } finally {
      resting.push(read)
    }
  })
