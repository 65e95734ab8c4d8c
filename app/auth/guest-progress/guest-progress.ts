import { deviceStorage, tabStorage } from '~/app/core/device-storage/device-storage'

/** What a guest saved on this device, and when they last put off making an account. */
export const GUEST_PROGRESS_EVENT = 'tov:guest-progress'

const saves = ['person_saved', 'gift_saved', 'shared_gift_claimed'] as const
type GuestSave = (typeof saves)[number]

/** Counts a save and answers how many there are. Nothing is counted without a guest. */
export function recordGuestProgress(save: GuestSave, userId?: string) {
  if (!userId) return 0
  const { progressCount, saved } = guestProgress(userId)
  deviceStorage.write(names.count(userId), `${progressCount + 1}`)
  deviceStorage.write(names.saves(userId), JSON.stringify([...new Set([...saved, save])]))
  window.dispatchEvent(new CustomEvent(GUEST_PROGRESS_EVENT))
  return progressCount + 1
}

export function guestProgress(userId: string) {
  const kept = deviceStorage.readJson(names.saves(userId))
  return {
    progressCount: positive(deviceStorage.read(names.count(userId))),
    saved: saves.filter((save) => Array.isArray(kept) && kept.includes(save)),
    dismissedAtCount: positive(deviceStorage.read(names.dismissedAt(userId))),
    reminderDismissedAtMs: positive(deviceStorage.read(names.reminder(userId))),
    dismissedThisSession: tabStorage.read(names.dismissed(userId)) === '1',
  }
}

export function dismissGuestSavePrompt(userId: string, now = Date.now()) {
  const { progressCount } = guestProgress(userId)
  tabStorage.write(names.dismissed(userId), '1')
  deviceStorage.write(names.reminder(userId), `${now}`)
  deviceStorage.write(names.dismissedAt(userId), `${progressCount}`)
}

/** For somebody whose account has become permanent. */
export function clearGuestProgress(userId: string) {
  for (const name of Object.values(names)) {
    // Earlier versions kept one record for everybody.
    for (const kept of [name(userId), name()]) {
      deviceStorage.remove(kept)
      tabStorage.remove(kept)
    }
  }
}

const nameFor = (base: string) => (userId?: string) => (userId ? `${base}.${userId}` : base)

const names = {
  count: nameFor('tov.guest.progress.v1'),
  saves: nameFor('tov.guest.progressActions.v1'),
  dismissedAt: nameFor('tov.guest.savePrompt.dismissedAt.v1'),
  reminder: nameFor('tov.guest.returnReminder.dismissedAt.v1'),
  dismissed: nameFor('tov.guest.savePrompt.dismissed.v1'),
}

const positive = (text: string | null) => Math.max(Math.floor(Number(text)) || 0, 0)
