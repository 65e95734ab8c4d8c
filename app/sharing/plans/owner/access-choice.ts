import type { PlanPermission } from '../plan-address'
import type { PlanAccess } from './plan-shares'

/** What the owner is choosing for one person. */
export interface AccessChoice extends PlanAccess {
  /** They know how much full access allows. */
  isAcknowledged: boolean
}

export const noAccessYet: AccessChoice = {
  permissionLevel: 'view',
  roomIds: [],
  recipientBlindRoomId: null,
  isAcknowledged: false,
}

export const withLevel = (choice: AccessChoice, permissionLevel: PlanPermission): AccessChoice => ({
  ...choice,
  permissionLevel,
  isAcknowledged: false,
})

/** Includes somebody, or leaves them out again. Who they are themselves is known also while that person is left out. */
export const withPersonToggled = (choice: AccessChoice, personId: string): AccessChoice => ({
  ...choice,
  roomIds: choice.roomIds.includes(personId)
    ? choice.roomIds.filter((id) => id !== personId)
    : [...choice.roomIds, personId],
})

/** The choice without people who have left the list meanwhile. */
export const amongListed = (choice: AccessChoice, people: readonly { id: string }[]): AccessChoice => ({
  ...choice,
  roomIds: choice.roomIds.filter((id) => people.some((person) => person.id === id)),
})

/** Whom to keep from them: nobody is asked about who isn't included. */
export const themselvesIn = ({ roomIds, recipientBlindRoomId }: Omit<PlanAccess, 'permissionLevel'>) =>
  recipientBlindRoomId && roomIds.includes(recipientBlindRoomId) ? recipientBlindRoomId : null
