/*
 * Decides whether the app is open or behind its lock, from the phone's status, the sign-in session
 * and how long the page was hidden. Mounting checks the status and locks if there is a PIN; a
 * change of the lock's settings checks again without locking. Signing in while an account is being
 * chosen locks at once, and so does an absence of five minutes. The caller opens the door itself
 * through `open`.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { flushSync } from 'react-dom'
import { signIns } from '~/app/core/backend/sign-in'
import type { PrivacyLockStatus } from '~/app/core/native/app-security'
import { accountChosen, isChoosingAccount } from './choose-account'
import { getPrivacyLockStatus, NATIVE_SECURITY_CHANGED_EVENT } from './privacy-lock'

const PRIVACY_RELOCK_DELAY_MS = 5 * 60_000

/** What is in front of the app. `unknown`: the phone couldn't say whether there is a PIN. */
type Door = 'checking' | 'unknown' | 'locked' | 'open'

export function usePrivacyLock() {
  const [door, setDoor] = useState<Door>('checking')
  const [status, setStatus] = useState<PrivacyLockStatus>()

  async function check(thenLock: boolean) {
    try {
      if (isChoosingAccount() && (await signIns.session())) accountChosen()
      const current = await getPrivacyLockStatus()
      setStatus(current)
      // With a PIN set and `thenLock` false the door stays as it is, so somebody who has just set
      // a PIN in the open app isn't shut out by the event that this fires.
      if (!current.pinEnabled || isChoosingAccount()) setDoor('open')
      else if (thenLock) setDoor('locked')
    } catch (error) {
      console.warn('Android privacy lock status could not be read', error)
      setDoor('unknown')
    }
  }

  function start() {
    setDoor('checking')
    void check(true)
  }

  const lock = useEffectEvent(() => {
    // Moves an open door and no other: `checking` and `unknown` stay until a check has settled
    // them.
    if (status?.pinEnabled) setDoor((now) => (now === 'open' ? 'locked' : now))
  })
  const begin = useEffectEvent(start)
  const checkAgain = useEffectEvent(() => check(false))

  useEffect(() => {
    begin()
    const onChange = () => void checkAgain()
    window.addEventListener(NATIVE_SECURITY_CHANGED_EVENT, onChange)
    const stopHearing = signIns.subscribe((session) => {
      if (!session || !isChoosingAccount()) return
      accountChosen()
      lock()
    })
    // Before the phone draws the page again.
    const stopWatching = onLongAbsence(() => flushSync(lock))
    return () => {
      window.removeEventListener(NATIVE_SECURITY_CHANGED_EVENT, onChange)
      stopHearing()
      stopWatching()
    }
  }, [])

  return { door, status, retry: start, open: () => setDoor('open') }
}

/** Phones stop the timers of an app in the background: the time is compared as well, on return. */
function onLongAbsence(act: () => void) {
  let hiddenSince: number | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  const look = () => {
    clearTimeout(timer)
    if (document.visibilityState === 'hidden') {
      hiddenSince = Date.now()
      timer = setTimeout(act, PRIVACY_RELOCK_DELAY_MS)
      return
    }
    // Covers a timer that was held up: away for 6 minutes is 360,000 ms against 300,000, so it
    // acts now. If the timer did fire, this acts a second time, which changes nothing because
    // `lock` leaves a locked door alone.
    if (hiddenSince !== undefined && Date.now() - hiddenSince >= PRIVACY_RELOCK_DELAY_MS) act()
    hiddenSince = undefined
  }
  document.addEventListener('visibilitychange', look)
  return () => {
    clearTimeout(timer)
    document.removeEventListener('visibilitychange', look)
  }
}
