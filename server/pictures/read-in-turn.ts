import { refusal } from '../http/refusal'
import { onBehalfOf, takingTurns } from '../turns'
import { readPicture } from './read-picture'

const mostWaiting = 40
const mostOfAccount = 3
/** With the reading itself, this is as long as a browser waits. */
const patience = 35_000

const inTurn = takingTurns(1)
const waiting: string[] = []

/** Reads a picture once it is this account's turn. Those who have left by then make nobody wait. */
export async function readInTurn(jpeg: Uint8Array, account: string, gone: AbortSignal) {
  if (waiting.filter((other) => other === account).length >= mostOfAccount)
    throw refusal('over_request_rate_limit')
  if (waiting.length >= mostWaiting) throw refusal('53')
  const givesUpAt = performance.now() + patience
  waiting.push(account)
  try {
    return await onBehalfOf(account, () =>
      inTurn(async () => {
        if (gone.aborted) throw refusal('nobody_waits')
        if (performance.now() > givesUpAt) throw refusal('53')
        return readPicture(jpeg)
      }),
    )
  } finally {
    waiting.splice(waiting.indexOf(account), 1)
  }
}
