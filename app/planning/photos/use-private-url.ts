import { onlineManager } from '@tanstack/react-query'
import { useEffect, useState } from 'react'
import type { privateFiles } from './private-files'

type Files = Pick<ReturnType<typeof privateFiles>, 'signedUrl' | 'forgetUrl'>

/** How long to wait before each further try. An address soon expires, so the first comes at once. */
const waits = [0, 5_000, 20_000, 60_000]

/**
 * Where a private file can be loaded. What doesn't load is tried again for a while, and anew once there is a
 * network again; from the second failure on the page says that it is missing.
 */
export function usePrivateUrl(src: string, { signedUrl, forgetUrl }: Files) {
  const [url, setUrl] = useState<string | null>(null)
  const [failures, setFailures] = useState(0)

  useEffect(() => {
    const wait = failures ? waits[failures - 1] : 0
    if (wait === undefined) return
    let isWanted = true
    const load = async () => {
      const found = await signedUrl(src)
      if (!isWanted) return
      setUrl(found)
      if (!found) setFailures(failures + 1)
    }
    const timer = wait ? setTimeout(load, wait) : void load()
    return () => {
      isWanted = false
      clearTimeout(timer)
    }
  }, [src, failures, signedUrl])

  useEffect(() => onlineManager.subscribe((isOnline) => isOnline && setFailures(0)), [])

  return {
    url,
    isMissing: !url && failures > 1,
    /** Its address didn't load. Answers whether there will be another try. */
    fail() {
      forgetUrl(src)
      setUrl(null)
      setFailures(failures + 1)
      return failures < waits.length
    },
  }
}
