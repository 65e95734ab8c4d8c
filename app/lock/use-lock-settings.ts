import { useEffect, useEffectEvent, useState } from 'react'
import { isPrivacyLockAvailable, type PrivacyLockStatus } from '~/app/core/native/app-security'
import { formatPinRetryMessage, getPrivacyLockStatus, type PrivacyLockChangeResult } from './privacy-lock'

interface Change {
  /** What is wrong with the entry, if anything: then nothing is sent to the phone. */
  problem?: string | false
  send: () => Promise<PrivacyLockChangeResult>
  done: string
  refused: string
  failed: string
}

export interface ChangesLock {
  isBusy: boolean
  /** Answers whether it was changed. */
  change: (change: Change) => Promise<boolean>
}

export function useLockSettings() {
  const [isAvailable] = useState(isPrivacyLockAvailable)
  const [status, setStatus] = useState<PrivacyLockStatus>()
  const [isLoading, setLoading] = useState(isAvailable)
  const [loadError, setLoadError] = useState('')
  const [notice, setNotice] = useState<{ text: string; isError: boolean }>()
  const [isBusy, setBusy] = useState(false)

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
    const complain = (text: string) => {
      setNotice({ text, isError: true })
      return false
    }
    if (isBusy) return false
    if (problem) return complain(problem)
    setNotice(undefined)
    setBusy(true)
    try {
      const { ok, retryAfterMs } = await send()
      if (!ok) return complain(retryAfterMs > 0 ? formatPinRetryMessage(retryAfterMs) : refused)
      await read()
      setNotice({ text: done, isError: false })
      return true
    } catch {
      return complain(failed)
    } finally {
      setBusy(false)
    }
  }

  return { isAvailable, status, isLoading, loadError, read, notice, isBusy, change }
}
