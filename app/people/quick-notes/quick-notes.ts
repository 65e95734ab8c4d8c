/*
 * Reads and changes the rows of the quick_notes table and words the day on which a note was
 * written. Edits and archiving pass through one shared update by id; text is trimmed before it is
 * stored.
 */
import { deleteRows, insertRows, onlyRow, readRows, updateRows } from '~/app/core/backend/data'
import { formatDate } from '~/app/core/calendar/format-date'
import { isValidDate } from '~/app/core/calendar/local-date'
import { createUnderId } from '~/app/planning/saving/create-under-id'

/** Something worth remembering about a person. */
export interface QuickNote {
  id: string
  room_id: string
  note_text: string
  /** Since when it is no longer relevant. */
  archived_at: string | null
  created_at: string
  updated_at: string
}

/**
 * Adds the table to the shared type, from which the data functions can know its columns.
 */
declare module '~/app/core/backend/tables' {
  interface Tables {
    quick_notes: QuickNote
  }
}

/**
 * Each person has a cache entry of their own.
 */
export const quickNotesQueryKey = (roomId: string) => ['quick-notes', roomId]

/** The newest notes about somebody. */
export const listQuickNotes = (roomId: string) =>
  readRows('quick_notes', {
    where: { room_id: roomId },
    order: [{ by: 'created_at', descending: true }, { by: 'id' }],
    limit: 200,
  })

export function createQuickNote(roomId: string, text: string) {
  const note = { room_id: roomId, note_text: text.trim() }
  // Both functions take the same id: one inserts the note under it, the other looks for a row
  // already there and gives undefined if there is none.
  return createUnderId(
    note,
    async (id) => onlyRow(await insertRows('quick_notes', { id, ...note })),
    async (id) => (await readRows('quick_notes', { where: { id } }))[0],
  )
}

export const updateQuickNoteText = (noteId: string, text: string) =>
  changeQuickNote(noteId, { note_text: text.trim() })

/**
 * Restoring clears the time, so a note archived again gets a new one.
 */
export const setQuickNoteArchived = (noteId: string, archived: boolean) =>
  changeQuickNote(noteId, { archived_at: archived ? new Date().toISOString() : null })

const changeQuickNote = async (noteId: string, values: Partial<QuickNote>) =>
  onlyRow(await updateRows('quick_notes', values, { id: noteId }))

export const deleteQuickNote = (noteId: string) => deleteRows('quick_notes', { id: noteId })

/** The day a note was written, with its year when that is another one. */
export function formatQuickNoteDate(createdAt: string, now = new Date()) {
  const date = new Date(createdAt)
  if (!isValidDate(date)) return 'Saved note'
  // A note from last December read in January shows its year; one from the same January doesn't.
  const year = date.getFullYear() === now.getFullYear() ? undefined : 'numeric'
  return formatDate(date, { day: 'numeric', month: 'short', year })
}
