/*
 * Holds what a settings screen needs to show and change the lock: its status, the state of
 * loading, a notice and one way to send a change. The status is read on mount and again after a
 * change that succeeded. A refused or failed change goes back to the caller as an answer instead
 * of being kept in this state.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { isPrivacyLockAvailable, type PrivacyLockStatus } from '~/app/core/native/app-security'
import { type Refusal, refuse } from '~/app/ui/fields/form'
import { useOnce } from '~/app/ui/use-once'
import { formatPinRetryMessage, getPrivacyLockStatus, type PrivacyLockChangeResult } from './privacy-lock'

interface Change {
  /** What is wrong with the entry, if anything: then nothing is sent to the phone. */
  problem?: Refusal | false
  send: () => Promise<PrivacyLockChangeResult>
  done: string
  refused: string
  failed: string
}

export interface ChangesLock {
  isBusy: boolean
  /** Answers why it wasn't changed, or nothing. */
  change: (change: Change) => Promise<Refusal | undefined>
}

export function useLockSettings() {
  // Handed over as a function, so React calls it for the first render and the answer then stays.
  const [isAvailable] = useState(isPrivacyLockAvailable)
  const [status, setStatus] = useState<PrivacyLockStatus>()
  const [isLoading, setLoading] = useState(isAvailable)
  const [loadError, setLoadError] = useState('')
  const [notice, setNotice] = useState('')
  const [isBusy, once] = useOnce()

  async function read() {
    if (!isAvailable) return
    setLoading(true)
    try {
      setStatus(await getPrivacyLockStatus())
      setLoadError('')
    } catch {
      setLoadError('The Android privacy-lock status could not be read. Try again.')
    }
    setLoading(false)
  }

  const readFirst = useEffectEvent(read)
  useEffect(() => void readFirst(), [])

  const change: ChangesLock['change'] = async ({ problem, send, done, refused, failed }) => {
    setNotice('')
    if (problem) return problem
    return once(async () => {
      try {
        const { ok, retryAfterMs } = await send()
        // A wait takes the place of the caller's own text: 4100 ms says 5 seconds, while 0 shows
        // `refused`.
        if (!ok) return refuse('current', retryAfterMs > 0 ? formatPinRetryMessage(retryAfterMs) : refused)
        // `read` catches its own failures, so an unreadable status sets `loadError` and the change
        // still counts as done.
        await read()
        setNotice(done)
      } catch {
        return refuse(null, failed)
      }
    })
  }

  return { isAvailable, status, isLoading, loadError, read, notice, isBusy, change }
}
