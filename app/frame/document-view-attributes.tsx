/*
 * Writes two settings of this device onto the html element as data attributes, and draws nothing
 * itself.
 */
import { useEffect } from 'react'
import { CALM_VIEW_EVENT, isCalmView } from '~/app/core/calm-view/calm-view'
import { useDeviceSetting } from '~/app/core/device-storage/use-device-setting'
import { useGiftDisplaySize } from '~/app/planning/gifts/gift-display'

/** Tells the stylesheets how this device wants its pages. */
export function DocumentViewAttributes() {
  const calm = useDeviceSetting(isCalmView, CALM_VIEW_EVENT)
  const giftDisplay = useGiftDisplaySize()
  // The cleanup runs before each new pass. Without it calmView would stay once calm is off, as the
  // effect only sets it.
  useEffect(() => {
    const { dataset } = document.documentElement
    if (calm) dataset.calmView = 'true'
    dataset.giftDisplay = giftDisplay
    return () => {
      delete dataset.calmView
      delete dataset.giftDisplay
    }
  }, [calm, giftDisplay])
  return null
}
