/*
 * Shows the words collected in `lostWords` and offers to copy them. That store alone decides
 * whether the dialog is open: it opens once there are words, and closing it empties the store,
 * after which they can't be brought back. Copying leaves the store as it is, so the dialog stays.
 */
import { Copy } from 'lucide-react'
import { useSyncExternalStore } from 'react'
import { toast } from '~/app/ui/notices/toast'
import { Button } from '../button'
import { Dialog, DialogContent, DialogDescription, DialogHeader, DialogTitle } from '../overlays/dialog'
import { lostWords, type TypedWords } from './typed-words'
import './lost-words-dialog.css'

/**
 * One shared array, because React expects the same server snapshot from each call and takes a new
 * one for a change.
 */
const none: TypedWords[] = []

/** Gives back what was typed in a form that nobody closed. */
export function LostWordsDialog() {
  const words = useSyncExternalStore(lostWords.subscribe, lostWords.read, () => none)
  // A press outside would close the dialog and so clear the words, which is why it is prevented.
  return (
    <Dialog open={words.length > 0} onOpenChange={lostWords.clear}>
      <DialogContent onInteractOutside={(event) => event.preventDefault()}>
        <DialogHeader>
          <DialogTitle>What you typed is still here</DialogTitle>
          <DialogDescription>
            The form closed before you had finished, so this may not be saved. Copy what you need.
          </DialogDescription>
        </DialogHeader>
        {words.map(({ form, entries }, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: none moves
          <section key={place}>
            {form && <h3 className="font-bold">{form}</h3>}
            <dl className="lost-words">
              {entries.map(({ label, text }) => (
                <div key={label}>
                  <dt>{label}</dt>
                  <dd>{text}</dd>
                </div>
              ))}
            </dl>
          </section>
        ))}
        <Button size="lg" onClick={() => copy(words)}>
          <Copy />
          Copy
        </Button>
      </DialogContent>
    </Dialog>
  )
}

async function copy(words: TypedWords[]) {
  // One line for each field, such as "Name: Anna", with the forms joined in order and their titles
  // left out.
  const lines = words.flatMap(({ entries }) => entries.map(({ label, text }) => `${label}: ${text}`))
  // Also catches the error where the browser offers no clipboard at all, as on a page without
  // HTTPS.
  try {
    await navigator.clipboard.writeText(lines.join('\n'))
    toast.success('Copied')
  } catch {
    toast.error("Couldn't copy. Select the text to copy it yourself.")
  }
}
