import { runDuplicatePreflight } from './duplicate-preflight'
import { askDuplicateDecision } from './duplicate-question'

/** The similar gift that somebody chose in place of the one they were about to save. */
export async function chooseExistingGift(...about: Parameters<typeof runDuplicatePreflight>) {
  const found = await runDuplicatePreflight(...about)
  if (!found) return null
  const { item, reason } = found.match
  const decision = await askDuplicateDecision({
    kind: 'gift',
    existingId: item.id,
    existingLabel: item.name,
    reason,
    highConfidence: reason === 'same_link',
    status: item.status,
    scope: found.scope,
  })
  return decision === 'use_existing' ? { item, scope: found.scope } : null
}
