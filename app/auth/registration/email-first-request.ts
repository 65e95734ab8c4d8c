import { tabStorage } from '~/app/core/device-storage/device-storage'

/** Remembers in this tab that a guest asked for a link, and now waits for the mail. */
export const emailFirstRequest = {
  remember: (userId: string) => void tabStorage.write(nameFor(userId), '1'),
  isOpen: (userId: string) => tabStorage.read(nameFor(userId)) === '1',
  forget: (userId: string) => tabStorage.remove(nameFor(userId)),
}

const nameFor = (userId: string) => `tov.email-first.pending.v1.${userId}`
