/*
 * Sends up to three events and keeps a flag for each in one JSON record on the device. A flag is
 * set only after its event was stored, so a failed send is tried again on the next call. The
 * activation event follows once the flags for a person and a gift are both set.
 */
import { onDevice } from './consent'
import { getJourneyId, journeyStartedAt } from './journey'
import { trackEvent } from './track-event'

/** Notes the first person, the first gift, and the moment when both are there: each once in a journey. */
export async function trackActivationMilestone(
  kind: 'person' | 'gift',
  householdId: string,
  occasion = defaultAnalyticsOccasion(),
) {
  if (!getJourneyId()) return
  const about = { householdId, occasion }
  const milestones = keptMilestones()
  const reach = async (milestone: keyof typeof milestones, event: Parameters<typeof trackEvent>[0]) => {
    if (milestones[milestone] || !(await trackEvent(event))) return
    milestones[milestone] = true
    onDevice.write(milestonesName, JSON.stringify(milestones))
  }
  await reach(kind, { ...about, eventName: kind === 'person' ? 'first_person_created' : 'first_gift_added' })
  // Reads the flags as the call above left them: if the gift's event wasn't stored, `gift` is
  // still false and this ends here.
  if (!milestones.person || !milestones.gift) return
  const started = journeyStartedAt()
  // 90,400 ms after the start gives 90 seconds; without a kept start it is 0.
  const timeToActivationSeconds = started ? Math.round((Date.now() - started) / 1000) : 0
  await reach('activated', { ...about, eventName: 'activation_completed', timeToActivationSeconds })
}

const milestonesName = 'milestones.v1'

function keptMilestones() {
  const kept = parse(onDevice.read(milestonesName))
  // Only a literal `true` counts, so an absent or unreadable record means that nothing was reached
  // yet.
  return { person: kept?.person === true, gift: kept?.gift === true, activated: kept?.activated === true }
}

function parse(text: string | null) {
  try {
    return JSON.parse(text ?? 'null')
  } catch {
    return null
  }
}

const defaultAnalyticsOccasion = () => (location.pathname.includes('birthdays') ? 'birthday' : 'christmas')
