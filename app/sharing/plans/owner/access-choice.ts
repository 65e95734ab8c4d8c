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

/** Includes somebody, or leaves them out again. Nobody is themselves a person who isn't included. */
export function withPersonToggled(choice: AccessChoice, personId: string): AccessChoice {
  if (!choice.roomIds.includes(personId)) return { ...choice, roomIds: [...choice.roomIds, personId] }
  return {
    ...choice,
    roomIds: choice.roomIds.filter((id) => id !== personId),
    recipientBlindRoomId: choice.recipientBlindRoomId === personId ? null : choice.recipientBlindRoomId,
  }
}

/** The choice without people who have left the list meanwhile. */
export const amongListed = (choice: AccessChoice, people: readonly { id: string }[]): AccessChoice =>
  choice.roomIds.filter((id) => !people.some((person) => person.id === id)).reduce(withPersonToggled, choice)
