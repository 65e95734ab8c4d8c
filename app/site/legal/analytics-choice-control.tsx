/*
 * Shows whether analytics are allowed in this browser and lets the visitor change it. A click
 * stores the choice and sets no state here. The hook listens for changes and reads the stored
 * choice again, so the text and the marked row follow what was saved.
 */
import { useEffect, useState } from 'react'
import {
  ANALYTICS_CONSENT_EVENT,
  type AnalyticsChoice,
  getAnalyticsConsent,
  setAnalyticsConsent,
} from '~/app/core/telemetry/analytics/consent'
import { ChoiceRow, ChoiceRows } from '~/app/ui/choices/choice-rows'

/** The one place where somebody allows analytics on this device, or turns them off. */
export function AnalyticsChoiceControl() {
  // Three cases: undefined means not read yet, null means nothing was chosen, otherwise it is the
  // choice. With null the text says "off", but neither row is marked.
  const choice = useAnalyticsChoice()
  const isReady = choice !== undefined
  return (
    <section className="analytics-choice">
      <h3 className="font-display">Optional analytics preference</h3>
      <p role="status">
        <b>
          {!isReady
            ? 'Checking your current preference…'
            : `Analytics are ${choice === 'accepted' ? 'enabled' : 'off'} on this browser or device.`}
        </b>{' '}
        This includes Google Analytics on public pages and does not affect essential storage or security
        diagnostics.
      </p>
      <ChoiceRows aria-label="Optional analytics preference" disabled={!isReady}>
        <ChoiceRow chosen={choice === 'rejected'} onClick={() => setAnalyticsConsent('rejected')}>
          Turn off optional analytics
        </ChoiceRow>
        <ChoiceRow chosen={choice === 'accepted'} onClick={() => setAnalyticsConsent('accepted')}>
          Allow optional analytics
        </ChoiceRow>
      </ChoiceRows>
      <p className="text-support text-muted-foreground">
        Turning off removes analytics-only identifiers saved on this device. To request deletion of previously
        collected server records, use the privacy request form below. The choice is specific to this browser
        or device.
      </p>
    </section>
  )
}

/** As it is now, also when another tab changes it; undefined until the device has been asked. */
function useAnalyticsChoice() {
  const [choice, setChoice] = useState<AnalyticsChoice | null>()
  useEffect(() => {
    const read = () => setChoice(getAnalyticsConsent())
    // Reads once on mount, since the events tell of later changes only.
    read()
    // Browsers send 'storage' to the other tabs, not to the one that wrote. This tab depends on
    // the consent event.
    const events = [ANALYTICS_CONSENT_EVENT, 'storage']
    for (const event of events) window.addEventListener(event, read)
    // Removing works because it is the same `read` that was added.
    return () => {
      for (const event of events) window.removeEventListener(event, read)
    }
  }, [])
  return choice
}
