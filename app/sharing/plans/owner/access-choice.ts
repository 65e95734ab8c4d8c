import { distinctIds, hasRecipientSelectionChanged } from '~/app/planning/people/recipient-selection'
import type { PlanPermission } from '../plan-address'
import type { PlanAccess } from './plan-shares'

/** What the owner is choosing for one person. */
export interface AccessChoice extends Pick<PlanAccess, 'permissionLevel' | 'roomIds'> {
  /** Who they are themselves: one of the people, or everybody who is kept from them already. */
  blindRoomIds: string[]
  /** They know how much full access allows. */
  isAcknowledged: boolean
}

export const noAccessYet: AccessChoice = {
  permissionLevel: 'view',
  roomIds: [],
  blindRoomIds: [],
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
  roomIds: toggled(choice.roomIds, personId),
})

export const withSecretToggled = (choice: AccessChoice, personId: string): AccessChoice => ({
  ...choice,
  blindRoomIds: toggled(choice.blindRoomIds, personId),
})

const toggled = (ids: string[], id: string) =>
  ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id]

/** The choice without people who have left the list meanwhile. */
export const amongListed = (choice: AccessChoice, people: readonly { id: string }[]): AccessChoice => ({
  ...choice,
  roomIds: choice.roomIds.filter((id) => people.some((person) => person.id === id)),
})

/**
 * What the owner touched since the access was as it is known: as they began, or as a save tried to make it whose answer
 * got lost. The rest may have changed in another tab, so nothing is said of it. Whom to keep from them is said first, one
 * by one, so that they never see more than they may.
 */
export function touchedSince(known: readonly AccessChoice[], choice: AccessChoice) {
  const { permissionLevel, roomIds, blindRoomIds } = choice
  const areOthers = known.some((was) => hasRecipientSelectionChanged(was.roomIds, roomIds))
  const wereBlind = distinctIds(known.flatMap((was) => was.blindRoomIds))
  const isNew = (id: string) =>
    known.some((was) => !was.blindRoomIds.includes(id)) && [...roomIds, ...wereBlind].includes(id)
  return {
    permissionLevel: known.some((was) => was.permissionLevel !== permissionLevel)
      ? permissionLevel
      : undefined,
    // Whoever had full access may have it back.
    isAcknowledged: choice.isAcknowledged || known[0]?.permissionLevel === 'full_access',
    people: [
      ...blindRoomIds.filter(isNew).map((recipientBlindRoomId) => ({ recipientBlindRoomId })),
      {
        roomIds: areOthers ? roomIds : undefined,
        noLongerBlindRoomIds: wereBlind.filter((id) => !blindRoomIds.includes(id)),
      },
    ],
  }
}

/** Whom to keep from them: nobody is asked about who isn't included. */
export const themselvesIn = ({ roomIds, recipientBlindRoomId: id }: Omit<PlanAccess, 'permissionLevel'>) =>
  id && roomIds.includes(id) ? id : null
