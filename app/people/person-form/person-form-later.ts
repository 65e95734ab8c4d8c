import { openedLater } from '~/app/ui/overlays/opened-later'

/** For pages that are about something else until somebody opens it. */
export const PersonFormSheet = openedLater(async () => (await import('./person-form-sheet')).PersonFormSheet)
