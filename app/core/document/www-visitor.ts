import { useEffect, useState, useSyncExternalStore } from 'react'
import { keptKey } from '../backend/kept-sign-in'
import { publicConfig } from '../configuration/public-config'
import { clientPlatform } from '../telemetry/client-platform'

/**
 * Moves a visitor from the www host to the public one, unless anything of theirs is bound to the www host.
 * Answers true once the browser is leaving: the caller then does nothing more.
 */
export async function redirectWwwVisitorIfNew() {
  const stays = !isOnWww() || hasStoredVisitorState() || isInstalledDisplay() || (await hasDeviceDatabases())
  if (stays) return false
  const { pathname, search, hash } = location
  location.replace(publicConfig().publicOrigin + pathname + search + hash)
  return true
}

/** True while the page may be leaving the www host: a form filled in now would be lost. */
export function useWwwRedirectPending() {
  const onWww = useSyncExternalStore(neverChanges, isOnWww, () => false)
  const [stays, setStays] = useState(false)
  useEffect(() => {
    redirectWwwVisitorIfNew().then((leaves) => setStays(!leaves))
  }, [])
  return onWww && !stays
}

const isOnWww = () => typeof window !== 'undefined' && location.origin === publicConfig().wwwOrigin

function hasStoredVisitorState() {
  try {
    if (keptKey()) return true
    const keys = [localStorage, sessionStorage].flatMap((storage) => Object.keys(storage))
    return !keys.every((key) => nobodys.test(key))
  } catch {
    return true
  }
}

/** The choice about analytics; that fonts are there; which pages were open and how far scrolled, noted also on leaving. */
const nobodys = /^(tov\.analytics\.choice\.v1$|tov\.(fonts|way-here)\.|tsr-scroll-restoration)/

function isInstalledDisplay() {
  try {
    return clientPlatform() !== 'web'
  } catch {
    return true
  }
}

async function hasDeviceDatabases() {
  try {
    const databases = await Promise.race([indexedDB.databases(), noAnswerWithin(2000)])
    return databases.some(({ name }) => name)
  } catch {
    return true
  }
}

const noAnswerWithin = (milliseconds: number) =>
  new Promise<never>((_, reject) => setTimeout(reject, milliseconds))

const neverChanges = () => () => {}
