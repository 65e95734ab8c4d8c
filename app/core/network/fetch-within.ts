const longestAnswer = 120_000

/**
 * Asks as `fetch` does, but gives up on a server that says nothing for so many milliseconds. Nothing else ends a
 * request when a train enters a tunnel, and what waits for it can't be closed.
 */
export const fetchWithin =
  (patience: number): typeof fetch =>
  async (address, request) => {
    const { signal } = request ?? {}
    const waiting = new AbortController()
    const giveUp = () => waiting.abort()
    if (signal?.aborted) giveUp()
    signal?.addEventListener('abort', giveUp)
    const timer = setTimeout(giveUp, patience)
    try {
      return await fetch(address, { ...request, signal: waiting.signal })
    } finally {
      clearTimeout(timer)
      // The rest of a long list may take its time. Once it is here, this changes nothing.
      setTimeout(giveUp, longestAnswer)
    }
  }
