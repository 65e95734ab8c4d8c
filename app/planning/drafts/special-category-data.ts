import { deviceStorage } from '~/app/core/device-storage/device-storage'
import { DRAFT_KEY_PREFIX, parseDraftEnvelope } from './device-drafts'

/** The record without health data, which Tovera does not keep. */
function stripSpecialCategoryFields<T extends object>(record: T): Omit<T, 'allergies'> {
  if (!('allergies' in record)) return record
  const { allergies: _, ...rest } = record
  return rest
}

/** Takes health data out of the drafts about people that older versions left; tells how many had some. */
export const purgeSpecialCategoryDrafts = () => deviceStorage.names(DRAFT_KEY_PREFIX).filter(purge).length

function purge(name: string) {
  const [, scope = ''] = name.slice(DRAFT_KEY_PREFIX.length).split(':')
  if (!/^(new-person$|edit-person(:|%3A))/i.test(scope)) return false
  const draft = parseDraftEnvelope(deviceStorage.readJson(name))
  if (draft?.version !== 1 || !('allergies' in draft.payload)) return false
  const payload = stripSpecialCategoryFields(draft.payload)
  const holdsText = Object.values(payload).some((value) => typeof value === 'string' && value.trim())
  if (holdsText) deviceStorage.write(name, JSON.stringify({ version: 1, payload }))
  else deviceStorage.remove(name)
  return true
}
