import { deviceStorage, tabStorage } from '../device-storage/device-storage'

/** Forgets everything analytics kept on this device, the choice about them included. */
export function clearAnalyticsStorage() {
  deviceStorage.removeAll('tov.analytics.')
  tabStorage.removeAll('tov.analytics.')
}
