/*
 * Draws one quick note, either as text with its actions or as a form for changing it. The draft
 * prop alone decides which: null shows the note, any string shows the form. The card keeps no
 * state of its own, so typing, cancelling and saving all go back to the parent through callbacks.
 */
import { Lightbulb, Search } from 'lucide-react'
import { Button } from '~/app/ui/button'
import { Form } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Textarea } from '~/app/ui/fields/textarea'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { formatQuickNoteDate, type QuickNote } from './quick-notes'

interface QuickNoteCardProps {
  note: QuickNote
  /** What is typed over the note, while it is edited. */
  draft: string | null
  busy: boolean
  /**
   * A string starts or continues editing; null ends it and drops what was typed.
   */
  onDraft: (draft: string | null) => void
  /** Answers why it couldn't be saved. */
  onSave: () => unknown
  onToggleArchived: () => void
  onDelete: () => void
  /**
   * This action and the next are optional, and a card that isn't given one draws no button for it.
   */
  onTurnIntoGiftIdea?: () => void
  onFindMatchingGifts?: () => void
}

export function QuickNoteCard({ note, draft, busy, ...card }: QuickNoteCardProps) {
  // Compared with null rather than tested for truth, because a field that has been emptied holds
  // '' and must stay open. In that state saving is disabled, as it is for blanks alone.
  if (draft !== null) {
    return (
      <li className="py-row">
        <Form className="grid gap-3" onSubmit={card.onSave}>
          <FormField label="Edit note">
            <Textarea
              name="note"
              autoFocus
              rows={3}
              value={draft}
              disabled={busy}
              onChange={({ target }) => card.onDraft(target.value)}
            />
          </FormField>
          <div className="flex flex-wrap gap-2">
            <Button variant="secondary" busy={busy && 'Saving…'} disabled={!draft.trim()}>
              Save changes
            </Button>
            <Button type="button" variant="outline" disabled={busy} onClick={() => card.onDraft(null)}>
              Cancel
            </Button>
          </div>
        </Form>
      </li>
    )
  }
  // An active note must give undefined here: React writes a data attribute with the value false
  // into the page, and a style that only asks for its presence would then match.
  return (
    <li className="quick-note" data-past={!!note.archived_at || undefined}>
      <time dateTime={note.created_at}>{formatQuickNoteDate(note.created_at)}</time>
      <p>{note.note_text}</p>
      <div>
        {card.onTurnIntoGiftIdea && (
          <Button variant="ghost" disabled={busy} onClick={card.onTurnIntoGiftIdea}>
            <Lightbulb />
            Turn into gift idea
          </Button>
        )}
        {card.onFindMatchingGifts && (
          <Button variant="ghost" disabled={busy} onClick={card.onFindMatchingGifts}>
            <Search />
            Find matching gifts
          </Button>
        )}
      </div>
      <NoteUpkeep note={note} busy={busy} {...card} />
    </li>
  )
}

type NoteUpkeepProps = Pick<QuickNoteCardProps, 'note' | 'busy' | 'onDraft' | 'onToggleArchived' | 'onDelete'>

/**
 * The actions every shown note has, whether active or past. Edit seeds the draft with the stored
 * text, which is what switches the card to its form. Deleting asks first, while archiving doesn't,
 * since the same button restores the note.
 */
function NoteUpkeep({ note, busy, onDraft, onToggleArchived, onDelete }: NoteUpkeepProps) {
  return (
    <div data-quiet>
      <Button variant="ghost" disabled={busy} onClick={() => onDraft(note.note_text)}>
        Edit
      </Button>
      <Button variant="ghost" busy={busy && 'Updating…'} onClick={onToggleArchived}>
        {note.archived_at ? 'Restore' : 'No longer relevant'}
      </Button>
      <ConfirmDestructiveAction
        trigger={
          <Button variant="ghost" disabled={busy}>
            Delete
          </Button>
        }
        title="Delete this note?"
        description="This removes only this Quick Note. It won't change the person's saved profile or gifts."
        confirmLabel="Delete note"
        onConfirm={onDelete}
      />
    </div>
  )
}
