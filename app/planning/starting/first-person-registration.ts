import { tabStorage } from '~/app/core/device-storage/device-storage'

/** Remembers in this tab that a guest just started with a person, until the Christmas page has seen it. */
export const firstPersonRegistration = {
  remember: (userId: string) => void tabStorage.write(nameFor(userId), '1'),
  take: (userId: string) => {
    const isRemembered = tabStorage.read(nameFor(userId)) === '1'
    tabStorage.remove(nameFor(userId))
    return isRemembered
  },
}

const nameFor = (userId: string) => `tov.first-person.registration.v1.${userId}`
