import { deviceStorage, tabStorage } from '../../device-storage/device-storage'
import { clearAnalyticsStorage } from '../clear-analytics-storage'

/** What the visitor decided about analytics on this device. Without a decision nothing is recorded. */
export type AnalyticsChoice = 'accepted' | 'rejected'

export const ANALYTICS_CONSENT_KEY = 'tov.analytics.choice.v1'
export const ANALYTICS_CONSENT_EVENT = 'tov:analytics-choice-changed'

export function getAnalyticsConsent(): AnalyticsChoice | null {
  const choice = deviceStorage.read(ANALYTICS_CONSENT_KEY)
  return choice === 'accepted' || choice === 'rejected' ? choice : null
}

export const hasAnalyticsConsent = () => getAnalyticsConsent() === 'accepted'

/** Whether the choice is stored now. After a refusal it is all that analytics leaves on the device. */
export function setAnalyticsConsent(choice: AnalyticsChoice) {
  if (choice === 'rejected') clearAnalyticsStorage()
  if (!deviceStorage.write(ANALYTICS_CONSENT_KEY, choice)) return false
  window.dispatchEvent(new Event(ANALYTICS_CONSENT_EVENT))
  return true
}

/** The only way in which analytics keeps anything here: closed without consent, also halfway through an event. */
const whileAllowed = (storage: typeof deviceStorage) => ({
  read: (name: string) => (hasAnalyticsConsent() ? storage.read(`tov.analytics.${name}`) : null),
  write: (name: string, text: string) =>
    hasAnalyticsConsent() && storage.write(`tov.analytics.${name}`, text),
  remove: (name: string) => storage.remove(`tov.analytics.${name}`),
})

export const onDevice = whileAllowed(deviceStorage)
export const inTab = whileAllowed(tabStorage)
