import { useState } from 'react'
import { useDeviceSetting } from '~/app/core/device-storage/use-device-setting'
import { recordProductAction } from '~/app/core/telemetry/analytics/track-event'
import { FOCUS_MODE_EVENT, readFocusMode, writeFocusMode } from './focus-mode'

/** Focus mode as this device has it. Where nothing can be stored, the page keeps it for as long as it is open. */
export function useFocusMode(isAvailable: boolean) {
  const stored = useDeviceSetting(readFocusMode, FOCUS_MODE_EVENT)
  const [chosen, setChosen] = useState<boolean | null>(null)
  const isOn = isAvailable && (chosen ?? stored)

  function toggle() {
    const next = writeFocusMode(!isOn)
    setChosen(readFocusMode() === next ? null : next)
    void recordProductAction({ action: `focus_mode:${next ? 'enabled' : 'disabled'}`, occasion: 'birthday' })
  }
  return { isAvailable, isOn, toggle }
}
