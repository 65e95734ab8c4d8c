import { useCallback, useSyncExternalStore } from 'react'

/** A setting of this device as it is now. This page tells its changes by the event, the browser those of other tabs. */
export function useDeviceSetting<Value extends string | boolean>(read: () => Value, changeEvent: string) {
  const subscribe = useCallback(
    (onChange: () => void) => {
      const events = [changeEvent, 'storage']
      for (const name of events) window.addEventListener(name, onChange)
      return () => {
        for (const name of events) window.removeEventListener(name, onChange)
      }
    },
    [changeEvent],
  )
  return useSyncExternalStore(subscribe, read, read)
}
