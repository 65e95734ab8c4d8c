/** Has something done for people with a proven address, each time they arrive. */
export const afterVerification = (followUp: () => unknown) => void followUps.add(followUp)

export const tellVerified = () => Promise.allSettled([...followUps].map(async (followUp) => followUp()))

const followUps = new Set<() => unknown>()
