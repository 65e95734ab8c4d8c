/*
 * Reads and writes the yearly traditions of a household or of one person in it, together with a
 * record for the years in which they were done. The same check turns a scope into columns for both
 * listing and adding, so a tradition is found under the values it was stored with. Adding and
 * ticking off can be repeated, while edits and archiving must name the revision that the caller
 * last saw.
 */
import { insertRows, onlyRow, readRows, updateRows } from '~/app/core/backend/data'
import { changeRow } from '~/app/core/data-integrity/change-row'
import { requireRevision } from '~/app/core/data-integrity/data-integrity'
import { newId } from '~/app/core/new-id'
import type { Tradition, TraditionOccurrence } from '../records'

interface Scope {
  householdId: string | null | undefined
  occasion: Tradition['occasion']
  roomId?: string | null
}

interface Texts {
  name: string
  notes?: string | null
  timingNote?: string | null
}

interface Traditions {
  /** The oldest first. */
  traditions: Tradition[]
  /** The latest year first. */
  occurrences: TraditionOccurrence[]
}

/**
 * Without a room the last part is 'household', so a person's birthday list and the Christmas list
 * are cached apart. A missing household still gives a key here; it is the read that throws.
 */
export const traditionsQueryKey = ({ householdId, occasion, roomId }: Scope) => [
  'traditions',
  householdId,
  occasion,
  roomId ?? 'household',
]

/** What a household does every year for somebody's birthday, or at Christmas; archived traditions too. */
export async function listTraditions(scope: Scope): Promise<Traditions> {
  const where = belongingTo(scope)
  const traditions = await readRows('traditions', { where, order: [{ by: 'created_at' }, { by: 'id' }] })
  // With no traditions there are no ids to look for, so the second read is left out.
  if (traditions.length === 0) return { traditions, occurrences: [] }
  const occurrences = await readRows('tradition_occurrences', {
    where: { tradition_id: { in: traditions.map(({ id }) => id) } },
    order: [{ by: 'occasion_year', descending: true }, { by: 'id' }],
  })
  return { traditions, occurrences }
}

/** A form that names its id may try again after an answer got lost: the tradition isn't added twice. */
export async function createTradition({ id = newId(), ...values }: Scope & Texts & { id?: string }) {
  const [created] = await insertRows(
    'traditions',
    { id, ...belongingTo(values), ...textsOf(values) },
    { onConflict: { columns: ['id'], existing: 'keep' } },
  )
  // No row comes back when the id was already there. The texts of this try then replace the stored
  // ones, but household, occasion and room stay as first saved.
  return created ?? onlyRow(await updateRows('traditions', textsOf(values), { id }))
}

export async function updateTradition({
  id,
  expectedUpdatedAt,
  ...texts
}: Texts & { id: string; expectedUpdatedAt: string | null }) {
  const revision = requireRevision(expectedUpdatedAt, 'tradition')
  return changeTradition(id, textsOf(texts), revision)
}

export async function setTraditionArchived(id: string, archived: boolean, expectedUpdatedAt: string | null) {
  const revision = requireRevision(expectedUpdatedAt, 'tradition')
  return changeTradition(id, { archived_at: archived ? new Date().toISOString() : null }, revision)
}

/**
 * The revision is matched together with the id, so the change is meant only for the row as the
 * caller saw it.
 */
const changeTradition = (id: string, patch: Partial<Tradition>, revision: string) =>
  changeRow('traditions', patch, { id, updated_at: revision }, 'tradition')

/** Whoever else ticks the same year at the same moment ends with the same record of it. */
export async function markTraditionDone(
  traditionId: string,
  occasionYear: number,
): Promise<TraditionOccurrence> {
  // Both ends are allowed: 1900 and 9999 pass, 1899, 2024.5 and NaN throw before anything is
  // written.
  if (!Number.isInteger(occasionYear) || occasionYear < 1900 || occasionYear > 9999) {
    throw new Error('That occasion year is not valid.')
  }
  const year = { tradition_id: traditionId, occasion_year: occasionYear }
  const [created] = await insertRows('tradition_occurrences', year, {
    onConflict: { columns: ['tradition_id', 'occasion_year'], existing: 'keep' },
  })
  return created ?? onlyRow(await readRows('tradition_occurrences', { where: year }))
}

function belongingTo({ householdId, occasion, roomId }: Scope) {
  if (!householdId) throw new Error('A household is required for a tradition.')
  if (occasion === 'birthday' && !roomId) throw new Error('Birthday traditions need a person.')
  if (occasion !== 'birthday' && roomId) throw new Error('Christmas traditions are household-wide.')
  return { household_id: householdId, occasion, room_id: roomId ?? null }
}

function textsOf({ name, notes, timingNote }: Texts) {
  if (!name.trim()) throw new Error('Give this tradition a name.')
  // Notes of only spaces trim to an empty text and are stored as null. Notes left out become null
  // too, so an update has to pass on those it wants to keep.
  return { name: name.trim(), notes: notes?.trim() || null, timing_note: timingNote?.trim() || null }
}
