/*
 * Reads one room's notes through TanStack Query, sends changes to the server and keeps the cached
 * list in step with what was saved. Editing, archiving and deleting go through change, which runs
 * one at a time and reports the outcome; changeShown also puts the saved note into the list.
 * Adding has its own guard from useOnce, so it doesn't wait for a change to another note. After a
 * successful save, show rewrites the list cached under queryKey, and active and past are split
 * from that list on the next render.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { notSaved } from '~/app/planning/saving/not-saved'
import { resultOf, type SaveResult } from '~/app/planning/saving/save-result'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import {
  createQuickNote,
  deleteQuickNote,
  listQuickNotes,
  type QuickNote,
  quickNotesQueryKey,
  setQuickNoteArchived,
  updateQuickNoteText,
} from './quick-notes'

/**
 * Somebody's notes, and all that can be done with them. A toast says how each went; a form is answered why its words
 * weren't saved.
 */
export function useQuickNotes(roomId: string) {
  const queryClient = useQueryClient()
  const queryKey = quickNotesQueryKey(roomId)
  const query = useQuery({
    queryKey,
    queryFn: () => listQuickNotes(roomId),
    staleTime: 30_000,
    retry: 1,
  })
  // Before the first read arrives, or if it fails, this is an empty list, so callers need query to
  // tell "no notes" from "not read yet".
  const notes = query.data ?? []
  const [busyNote, setBusyNote] = useState<string | null>(null)
  // A ref, because a second press can come before React renders again and would still see the old
  // state. busyNote is the copy that the page draws from.
  const isChanging = useRef(false)
  const [isAdding, once] = useOnce()

  function show(change: (notes: QuickNote[]) => QuickNote[]) {
    // With nothing cached the updater returns undefined, which leaves the cache untouched, and the
    // line below asks for a fresh read instead. The change must return a new array and not alter
    // the cached one.
    const shown = queryClient.setQueryData<QuickNote[]>(queryKey, (notes) => notes && change(notes))
    // What is just being read may be older than this.
    if (!shown || queryClient.isFetching({ queryKey })) void queryClient.invalidateQueries({ queryKey })
  }

  /** One at a time: what is pressed meanwhile is left alone. */
  async function change<Saved>(
    note: QuickNote,
    save: () => Promise<Saved>,
    words: { done: string; failed: string; inForm?: boolean },
  ): Promise<SaveResult<Saved> | null> {
    // Null means that nothing was tried, which callers must keep apart from a failed result.
    if (isChanging.current) return null
    isChanging.current = true
    setBusyNote(note.id)
    const result = await resultOf(save)
    isChanging.current = false
    setBusyNote(null)
    if (result.ok) toast.success(words.done)
    else if (!words.inForm) {
      tellFailedChange(words.failed, result.error, 'Try again in a moment.')
      // Perhaps only the answer got lost, or somebody else deleted the note.
      void queryClient.invalidateQueries({ queryKey })
    }
    return result
  }

  async function changeShown(...about: Parameters<typeof change<QuickNote>>) {
    const result = await change(...about)
    if (result?.ok) {
      // Matched by id, so the note keeps its place in the list.
      show((notes) => notes.map((note) => (note.id === result.saved.id ? result.saved : note)))
    }
    return result
  }

  return {
    query,
    active: notes.filter((note) => !note.archived_at),
    past: notes.filter((note) => note.archived_at),
    busyNote,
    isAdding,

    async add(typed: string, onAdded: () => void) {
      const text = typed.trim()
      // Text of blanks only trims to nothing and is dropped here without a request or a message.
      const result = text ? await once(() => resultOf(() => createQuickNote(roomId, text))) : null
      if (!result) return
      if (!result.ok) return notSaved('note', "Couldn't save note", result)
      // The id is filtered out first, since a read that finished meanwhile may already have
      // brought the new note, which would then stand there twice.
      show((notes) => [result.saved, ...notes.filter(({ id }) => id !== result.saved.id)])
      toast.success('Note saved')
      onAdded()
    },

    async edit(note: QuickNote, text: string, onSaved: () => void) {
      const failed = "Couldn't update note"
      const write = () => updateQuickNoteText(note.id, text)
      // With inForm a failure raises no toast in change; the result comes back here and goes to
      // the form.
      const result = await changeShown(note, write, { done: 'Note updated', failed, inForm: true })
      if (result?.ok) onSaved()
      else if (result) return notSaved('note', failed, result)
    },

    toggleArchived: (note: QuickNote) =>
      changeShown(note, () => setQuickNoteArchived(note.id, !note.archived_at), {
        done: note.archived_at ? 'Note restored' : 'Marked as no longer relevant',
        failed: "Couldn't update note",
      }),

    async remove(note: QuickNote) {
      const result = await change(note, () => deleteQuickNote(note.id), {
        done: 'Note deleted',
        failed: "Couldn't delete note",
      })
      if (result?.ok) show((notes) => notes.filter(({ id }) => id !== note.id))
      // False covers both a failed delete and one ignored because another change was running.
      return !!result?.ok
    },
  }
}
