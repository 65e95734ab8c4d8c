/*
 * Puts the bookmarklet on the clipboard for somebody to save as a bookmark by hand, and says in a
 * toast whether that worked.
 */
import { Copy } from 'lucide-react'
import { Button } from '~/app/ui/button'
import { toast } from '~/app/ui/notices/toast'
import { Section } from '~/app/ui/page/section'
import { buildSaveButtonBookmarklet } from './save-button'

/** The bookmark to copy, for whoever finds gifts on a desktop. */
export function DesktopSaveButton({ disabled }: { disabled: boolean }) {
  const copy = async () => {
    // Both kinds of failure end in the catch: writeText rejects where the browser refuses, and
    // navigator.clipboard is undefined on a page without a secure context, so the call itself
    // throws.
    try {
      await navigator.clipboard.writeText(buildSaveButtonBookmarklet())
      toast.success('Desktop Save to Tovera button copied')
    } catch {
      toast.error("Couldn't copy automatically")
    }
  }
  return (
    <Section title="Desktop “Save to Tovera” button">
      <p className="text-small text-muted-foreground">
        Copy the bookmarklet, create a browser bookmark, then paste this into the bookmark address. Clicking
        it sends the current product page to this importer.
      </p>
      <Button variant="outline" wraps className="mt-3" disabled={disabled} onClick={copy}>
        <Copy />
        Copy desktop save button
      </Button>
    </Section>
  )
}
