import { trackEvent, trackHouseholdEvent } from '~/app/core/telemetry/analytics/track-event'

/** Where a household comes to its first people, and how that goes. */
type Step =
  | ['christmas_full_person' | 'christmas_first_person', 'person_save_attempt' | 'person_save_failed']
  | ['christmas_empty_state', 'first_person_cta']
  | ['christmas_onboarding', 'skipped' | 'dismissed']

/** Notes a press, for those who allow it. Nobody waits for it. */
export function noteStep(householdId: string | undefined, ...[location, context]: Step) {
  const eventName = 'cta_clicked'
  if (householdId) void trackEvent({ eventName, householdId, occasion: 'christmas', location, context })
}

export function noteOnboarding(householdId: string, stage: 'started' | 'completed') {
  void trackHouseholdEvent({ householdId, eventName: `onboarding_${stage}`, occasion: 'christmas' })
}
