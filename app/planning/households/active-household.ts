import { deviceStorage } from '~/app/core/device-storage/device-storage'

const storedName = 'tovera:active-household:v1'

/** The household this device last looked at: a wish, checked against the person's households. */
export const getActiveHouseholdId = () => deviceStorage.read(storedName)

export const setActiveHouseholdId = (householdId: string) => void deviceStorage.write(storedName, householdId)

export const clearActiveHouseholdId = () => deviceStorage.remove(storedName)
