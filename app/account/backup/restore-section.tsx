import { FileUp } from 'lucide-react'
import { FieldError } from '~/app/ui/fields/field-error'
import { FileButton } from '~/app/ui/fields/file-button'
import { Section } from '~/app/ui/page/section'
import { shownLater } from '~/app/ui/shown-later'
import { useRestore } from './use-restore'

const ChosenBackup = shownLater(async () => (await import('./chosen-backup')).ChosenBackup)

export function RestoreSection() {
  const { fileName, preview, problem, isRestoring, choose, restore } = useRestore()
  return (
    <Section title="Recover from a JSON backup">
      <p className="mb-heading text-muted-foreground">
        Restoring a backup creates a separate, private household in your account. It won't replace or delete
        the household you're using now.
      </p>
      <FileButton accept="application/json,.json" disabled={isRestoring} onChoose={choose} className="w-full">
        <FileUp />
        Choose a Tovera backup
      </FileButton>
      <p className="mt-2 text-support text-muted-foreground">
        JSON only, up to 10 MB. The file is read locally for preview and is sent to Tovera only after you
        confirm recovery.
      </p>
      {problem && <FieldError className="mt-3">{problem}</FieldError>}
      {preview && (
        <ChosenBackup fileName={fileName} preview={preview} isRestoring={isRestoring} onRestore={restore} />
      )}
    </Section>
  )
}
