import { call, insertRows, onlyRow, readRows } from '~/app/core/backend/data'
import { changeRow } from '~/app/core/data-integrity/change-row'
import { requireRevision, throwIfIntegrityConflict } from '~/app/core/data-integrity/data-integrity'
import { askDuplicateDecision } from '../duplicates/duplicate-question'
import { findSamePerson } from '../duplicates/same-person'
import type { Room, RoomValues } from '../records'
import { createUnderId, findUnanswered } from './create-under-id'
import { joinPresses } from './join-presses'
import { noteProgress } from './note-progress'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    permanently_delete_room_checked: unknown
  }
}

type Revision = string | null | undefined

/** Adds a person at the end of the list, or gives back the one who is there already and was chosen instead. */
export const createRoom = joinPresses(addRoom)

async function addRoom(householdId: string, values: RoomValues, existingRooms: readonly Room[]) {
  const person = { ...values, household_id: householdId }
  // Nobody is asked whether somebody is like themselves.
  const own = await findUnanswered(person, findPerson)
  const known = own ? undefined : findSamePerson(existingRooms, values)
  if (known && (await askAboutNamesake(known)) === 'use_existing') {
    return completed(known.room, values, existingRooms)
  }

  const insert = async (id: string) =>
    onlyRow(await insertRows('rooms', { ...person, id, sort_order: endOf(existingRooms) }))
  const room = own ?? (await createUnderId(person, insert, findPerson))
  noteProgress({ what: 'person', householdId })
  return room
}

/**
 * Whoever was taken off the list is back on it. Nothing known is overwritten, but a birthday that was typed for somebody
 * who is there already would be lost.
 */
function completed(room: Room, typed: RoomValues, rooms: readonly Room[]) {
  const isKnown = (field: string) =>
    !!Reflect.get(room, field) || (field.startsWith('birth') && !!room.birthday_day)
  const news = Object.entries(typed).filter(([field, value]) => value && !isKnown(field))
  const patch = { ...Object.fromEntries(news), ...(room.archived && backOnList(rooms)) }
  return Object.keys(patch).length > 0 ? updateRoomChecked(room.id, patch, room.updated_at) : room
}

const askAboutNamesake = ({ room, highConfidence }: NonNullable<ReturnType<typeof findSamePerson>>) =>
  askDuplicateDecision({
    kind: 'person',
    existingId: room.id,
    existingLabel: room.name,
    reason: 'same_person',
    highConfidence,
    isOffList: room.archived,
  })

const endOf = (rooms: readonly Pick<Room, 'sort_order'>[]) =>
  Math.max(-1, ...rooms.map((room) => Number(room.sort_order) || 0)) + 1

const findPerson = async (id: string) => (await readRows('rooms', { where: { id } }))[0]

/** Changes a person, if they still are as they were last seen. */
export async function updateRoomChecked(roomId: string, patch: RoomValues, expectedUpdatedAt: Revision) {
  const revision = requireRevision(expectedUpdatedAt, 'recipient')
  return changeRow('rooms', patch, { id: roomId, updated_at: revision }, 'recipient')
}

export const archiveRoom = (roomId: string, expectedUpdatedAt: Revision) =>
  updateRoomChecked(roomId, { archived: true, ...kept }, expectedUpdatedAt)

/** Leaves 30 days to bring the person back, by the clock of the server. */
export const scheduleRoomDeletion = (roomId: string, expectedUpdatedAt: Revision) =>
  updateRoomChecked(roomId, { archived: true, deletion_pending: true }, expectedUpdatedAt)

export const restoreRoom = (
  roomId: string,
  rooms: readonly Pick<Room, 'sort_order'>[],
  expectedUpdatedAt: Revision,
) => updateRoomChecked(roomId, backOnList(rooms), expectedUpdatedAt)

const backOnList = (rooms: readonly Pick<Room, 'sort_order'>[]) => ({
  archived: false,
  ...kept,
  sort_order: endOf(rooms),
})

const kept = { deletion_pending: false, deleted_at: null, delete_after: null }

/** Somebody who is gone already is as good as deleted. */
export async function permanentlyDeleteRoom(
  householdId: string,
  roomId: string,
  expectedUpdatedAt: Revision,
) {
  const room = {
    _household_id: householdId,
    _room_id: roomId,
    _expected_updated_at: requireRevision(expectedUpdatedAt, 'recipient'),
  }
  try {
    await call('permanently_delete_room_checked', room)
  } catch (error) {
    const left = await findPerson(roomId).catch(() => null)
    if (left !== undefined) throwIfIntegrityConflict(error, 'recipient')
  }
}
