import { refusal } from '../http/refusal'
import { onBehalfOf, takingTurns } from '../turns'
import { readPicture } from './read-picture'

const mostWaiting = 40
const mostOfAccount = 3
const mostOfNetwork = 10
/** With the reading itself, this is as long as a browser waits. */
const patience = 35_000

const inTurn = takingTurns(1)
const waiting: Sender[] = []

interface Sender {
  account: string
  /** Anybody can be many guests. Empty where it isn't known. */
  network: string
}

/** Reads a picture once it is its sender's turn. Those who have left by then make nobody wait. */
export async function readInTurn(jpeg: Uint8Array, sender: Sender, gone: AbortSignal) {
  const { account, network } = sender
  if (waiting.filter((other) => other.account === account).length >= mostOfAccount)
    throw refusal('over_request_rate_limit')
  const there = network ? waiting.filter((other) => other.network === network).length : 0
  if (there >= mostOfNetwork || waiting.length >= mostWaiting) throw refusal('53')
  const givesUpAt = performance.now() + patience
  waiting.push(sender)
  try {
    return await onBehalfOf(network || account, () =>
      inTurn(async () => {
        if (gone.aborted) throw refusal('nobody_waits')
        if (performance.now() > givesUpAt) throw refusal('53')
        return readPicture(jpeg).catch((error: Error) => {
          console.error('A picture could not be read.', error.message)
          throw refusal('picture_unreadable')
        })
      }),
    )
  } finally {
    waiting.splice(waiting.indexOf(sender), 1)
  }
}
