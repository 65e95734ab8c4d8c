/*
 * Loads a queue for a reader who may see it, then lets its entries be changed. The phase goes from
 * `loading` to `denied`, to `allowed`, or to `error` if the check or the read throws. A failed
 * change only sets `hasFailed`, so the list stays as it was.
 */
import { useEffect, useEffectEvent, useState } from 'react'

interface Queue<Request> {
  /** Whether the reader may see it. */
  mayOpen: () => Promise<boolean>
  read: () => Promise<Request[]>
}

type Phase = 'loading' | 'denied' | 'error' | 'allowed'

/** What waits for an operator. One request changes at a time. */
export function useQueue<Request extends { id: string }>({ mayOpen, read }: Queue<Request>) {
  const [phase, setPhase] = useState<Phase>('loading')
  const [requests, setRequests] = useState<Request[]>([])
  const [changingId, setChangingId] = useState<string | null>(null)
  const [hasFailed, setFailed] = useState(false)

  const open = useEffectEvent(async (hasLeft: () => boolean) => {
    try {
      const isWelcome = await mayOpen()
      if (hasLeft()) return
      if (!isWelcome) return setPhase('denied')
      const found = await read()
      if (hasLeft()) return
      setRequests(found)
      setPhase('allowed')
    } catch {
      if (!hasLeft()) setPhase('error')
    }
  })
  useEffect(() => {
    // Belongs to this run of the effect: an answer that comes after the cleanup sets no state.
    let hasLeft = false
    void open(() => hasLeft)
    return () => {
      hasLeft = true
    }
  }, [])

  async function change(id: string, save: () => Promise<Request>) {
    if (changingId) return
    setChangingId(id)
    setFailed(false)
    try {
      const saved = await save()
      // The saved record replaces the one with its id, and the order stays.
      setRequests((known) => known.map((request) => (request.id === saved.id ? saved : request)))
    } catch {
      setFailed(true)
    }
    setChangingId(null)
  }

  return { phase, requests, changingId, hasFailed, change }
}
