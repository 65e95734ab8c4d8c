/*
 * Shows the quick notes of one person, with a form for a new one, the active notes first and the
 * past ones behind a button. useQuickNotes supplies the lists and the changes, while this section
 * holds what is unfolded and which note is being edited. Each card gets its data and callbacks
 * from one helper, and active notes also get gift actions from useNoteGifts. The sheet that those
 * actions open is drawn once, below the lists.
 */
import { useNavigate } from '@tanstack/react-router'
import { Plus } from 'lucide-react'
import { useState } from 'react'
import { useGiftSheets } from '~/app/planning/gift-sheets/use-gift-sheets'
import { birthdayObstacle } from '~/app/planning/people/birthday'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Room } from '~/app/planning/records'
import type { PlanningView } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { Form } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Textarea } from '~/app/ui/fields/textarea'
import { Loading } from '~/app/ui/page/loading'
import { Skeleton } from '~/app/ui/skeleton'
import { QuickNoteCard } from './quick-note-card'
import type { QuickNote } from './quick-notes'
import { useQuickNotes } from './use-quick-notes'
import './quick-notes.css'

/**
 * Widens the router's own history state type, so that the note can be handed to navigate and read
 * back with its type.
 */
declare module '@tanstack/react-router' {
  interface HistoryState {
    /** The note that a gift search starts from. */
    quickNoteDiscovery?: { noteId: string; noteText: string }
  }
}

interface QuickNotesSectionProps {
  person: Room
  occasion: PlanningMode
  planning: PlanningView
}

/**
 * With five active notes, three show and the button reads "View all notes (5)"; with exactly three
 * there is no button.
 */
const shownAtFirst = 3

/** Things worth remembering about somebody, kept apart from their profile. */
export function QuickNotesSection({ person, occasion, planning }: QuickNotesSectionProps) {
  const notes = useQuickNotes(person.id)
  const [showsAll, showAll] = useState(false)
  const [showsPast, showPast] = useState(false)
  // Holds one note at a time: starting to edit another replaces the earlier draft. The id ties the
  // draft to its note, so other cards stay as they are.
  const [edited, setEdited] = useState<{ id: string; draft: string } | null>(null)
  const gifts = useNoteGifts({ person, occasion, planning })

  // Gathers what both lists pass to a card. Only the note whose id matches receives the draft or
  // appears busy.
  const card = (note: QuickNote) => ({
    note,
    draft: edited?.id === note.id ? edited.draft : null,
    busy: notes.busyNote === note.id,
    // Cancelling clears the whole record rather than storing an empty draft, which the card would
    // take for a note still being edited.
    onDraft: (draft: string | null) => setEdited(draft === null ? null : { id: note.id, draft }),
    // The draft is cleared by the callback and not straight away, so the form stays until
    // notes.edit calls it. What notes.edit answers is returned to the form.
    onSave: () => edited && notes.edit(note, edited.draft, () => setEdited(null)),
    onToggleArchived: () => notes.toggleArchived(note),
    onDelete: () => notes.remove(note),
  })

  // Pending, failed and loaded exclude one another. isLoadingError covers only a first load that
  // failed, so a failed refresh leaves the notes already loaded in view. Past notes get no gift
  // actions, hence no gift buttons.
  return (
    <div className="pb-4">
      <h3 className="sr-only">Quick notes</h3>
      <NewNote name={person.name} notes={notes} onAdded={() => showAll(false)} />
      {notes.query.isPending ? (
        <Loading label="Loading quick notes" className="mt-4">
          <Skeleton className="h-16" />
          <Skeleton className="h-16" />
        </Loading>
      ) : notes.query.isLoadingError ? (
        <LoadFailed name={person.name} onRetry={() => notes.query.refetch()} />
      ) : (
        <>
          {notes.active.length + notes.past.length === 0 && (
            <p className="mt-4 text-small text-muted-foreground">
              Nothing saved here yet. Add a note whenever you remember something useful.
            </p>
          )}
          <ul className="quick-notes" aria-label={`Notes about ${person.name}`}>
            {notes.active.slice(0, showsAll ? undefined : shownAtFirst).map((note) => (
              <QuickNoteCard key={note.id} {...card(note)} {...gifts.actionsFor(note)} />
            ))}
          </ul>
          {notes.active.length > shownAtFirst && (
            <Button variant="ghost" className="-ml-[16px]" onClick={() => showAll(!showsAll)}>
              {showsAll ? 'Show recent notes' : `View all notes (${notes.active.length})`}
            </Button>
          )}
          {notes.past.length > 0 && (
            <Button variant="ghost" className="-ml-[16px]" onClick={() => showPast(!showsPast)}>
              {showsPast ? 'Hide past notes' : `Past notes (${notes.past.length})`}
            </Button>
          )}
          {showsPast && (
            <ul className="quick-notes" aria-label="Past notes">
              {notes.past.map((note) => (
                <QuickNoteCard key={note.id} {...card(note)} />
              ))}
            </ul>
          )}
        </>
      )}
      {gifts.shown}
    </div>
  )
}

interface NewNoteProps {
  name: string
  notes: ReturnType<typeof useQuickNotes>
  onAdded: () => void
}

function NewNote({ name, notes, onAdded }: NewNoteProps) {
  // Null means the form is closed, while '' means it is open and still empty. Cancelling goes back
  // to null and discards the text.
  const [draft, setDraft] = useState<string | null>(null)
  // The fallback to '' serves the type, as the form that submits is drawn only while there is a
  // draft.
  const add = () =>
    notes.add(draft ?? '', () => {
      // Closing waits for this callback, which keeps the text in the field until then. The parent
      // uses onAdded to fold the list back to its first few notes.
      setDraft(null)
      onAdded()
    })
  return (
    <>
      <div className="flex flex-wrap items-start gap-3 text-small text-muted-foreground">
        <p className="min-w-40 flex-1">
          Things worth remembering about {name}. These don't change the saved profile.
        </p>
        {draft === null && (
          <Button variant="secondary" onClick={() => setDraft('')}>
            <Plus />
            Add note
          </Button>
        )}
      </div>
      {draft !== null && (
        <Form className="mt-4 grid gap-3" onSubmit={add}>
          <FormField
            label="What's on your mind?"
            hint="Gift-planning notes only. Don't add health or medical information."
          >
            <Textarea
              name="note"
              autoFocus
              rows={3}
              placeholder={`Something useful to remember about ${name}…`}
              value={draft}
              disabled={notes.isAdding}
              onChange={({ target }) => setDraft(target.value)}
            />
          </FormField>
          <div className="flex flex-wrap gap-2">
            <Button busy={notes.isAdding && 'Saving…'} disabled={!draft.trim()}>
              Save note
            </Button>
            <Button type="button" variant="outline" disabled={notes.isAdding} onClick={() => setDraft(null)}>
              Cancel
            </Button>
          </div>
        </Form>
      )}
    </>
  )
}

/**
 * Replaces the lists, not the form above them, so a note can still be written after the load has
 * failed.
 */
function LoadFailed({ name, onRetry }: { name: string; onRetry: () => void }) {
  return (
    <div role="alert" className="mt-4 grid justify-items-start gap-1 text-small">
      <h4 className="font-bold">Couldn't load notes</h4>
      <p className="text-muted-foreground">
        {name}'s profile is still available. You can try loading the notes again.
      </p>
      <Button variant="outline" className="mt-2" onClick={onRetry}>
        Try again
      </Button>
    </div>
  )
}

/** What a note can lead to, for somebody who is still on the list. */
function useNoteGifts({ person, occasion, planning }: QuickNotesSectionProps) {
  const navigate = useNavigate()
  const sheets = useGiftSheets(planning, {
    words: { added: 'Gift idea saved', failed: "Couldn't add that gift" },
  })
  // Builds the two optional callbacks of a card for one note. Neither changes the note itself.
  const actionsFor = (note: QuickNote) => ({
    // Opens the gift sheet with this person, the occasion and the note's text filled in, as an
    // inspiration rather than something to buy.
    onTurnIntoGiftIdea: () =>
      sheets.add('gift', {
        defaultRoomId: person.id,
        defaultStatus: 'inspiration',
        defaultOccasion: occasion,
        defaultNotes: note.note_text,
      }),
    // The person and the occasion go into the search parameters, but the note travels in the
    // history state, which keeps its text out of the address.
    onFindMatchingGifts: () =>
      navigate({
        to: '/search',
        search: { discover: 'gifts', recipient: person.id, scope: occasion },
        state: { quickNoteDiscovery: { noteId: note.id, noteText: note.note_text } },
      }),
  })
  // Without its day, a birthday has no plan that a gift could join.
  const hasPlan = occasion === 'christmas' || !birthdayObstacle(person)
  // For an archived person, or a birthday with an obstacle, the function answers an empty object.
  // Spread into a card, that adds no callbacks, so both gift buttons disappear while callers need
  // no check of their own.
  return { actionsFor: hasPlan && !person.archived ? actionsFor : () => ({}), shown: sheets.shown }
}
