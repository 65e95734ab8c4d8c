import { FileCheck, Upload } from 'lucide-react'
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import {
  AlertDialog,
  AlertDialogCancel,
  AlertDialogContent,
  AlertDialogDescription,
  AlertDialogFooter,
  AlertDialogHeader,
  AlertDialogTitle,
  AlertDialogTrigger,
} from '~/app/ui/overlays/alert-dialog'
import { Disclosure } from '~/app/ui/page/disclosure'
import { BACKUP_LEAVES_OUT, type BackupPreview } from './backup-file'

interface ChosenBackupProps {
  fileName: string
  preview: BackupPreview
  isRestoring: boolean
  onRestore: () => Promise<void>
}

/** What is in the file, before anything is made of it. */
export const ChosenBackup = ({ fileName, preview, isRestoring, onRestore }: ChosenBackupProps) => (
  <div className="chosen-backup">
    <Contents fileName={fileName} preview={preview} />
    <ConfirmRestore isRestoring={isRestoring} onConfirm={onRestore} />
  </div>
)

function Contents({ fileName, preview }: { fileName: string; preview: BackupPreview }) {
  const { counts } = preview
  const figures = {
    People: counts.people,
    'Gifts / expenses': counts.giftsAndExpenses,
    'Birthday plans': counts.birthdayPlans,
    Traditions: counts.traditions,
    'Received gifts': counts.receivedGifts,
    'Wishlist items': counts.personalWishlistItems,
  }
  return (
    <>
      <div className="chosen-backup-name">
        <FileCheck />
        <div>
          <h3>{fileName || 'Selected backup'}</h3>
          <p>
            {preview.legacy
              ? 'This is an older backup. Some newer settings and details may not be available.'
              : `Version ${preview.version} · ${preview.householdName}`}
          </p>
        </div>
      </div>
      <dl>
        {Object.entries(figures).map(([words, count]) => (
          <div key={words}>
            <dt>{words}</dt>
            <dd className="font-display text-section">{count}</dd>
          </div>
        ))}
      </dl>
      <p>{BACKUP_LEAVES_OUT}</p>
      <Disclosure summary="What recovery deliberately does not recreate">
        <ul>
          {preview.excludedState.map((state) => (
            <li key={state}>{state}</li>
          ))}
        </ul>
      </Disclosure>
      <p>
        Price watches are not portable because they depend on the current verified product catalogue.
        Re-enable any watches you still want after recovery.
      </p>
    </>
  )
}

function ConfirmRestore({
  isRestoring,
  onConfirm,
}: {
  isRestoring: boolean
  onConfirm: () => Promise<void>
}) {
  const [isOpen, setOpen] = useState(false)
  return (
    <AlertDialog open={isOpen} onOpenChange={(open) => !isRestoring && setOpen(open)}>
      <AlertDialogTrigger asChild>
        <Button size="lg" busy={isRestoring && 'Recovering…'}>
          <Upload />
          Create recovered household
        </Button>
      </AlertDialogTrigger>
      <AlertDialogContent>
        <AlertDialogHeader>
          <AlertDialogTitle>Create a separate recovered household?</AlertDialogTitle>
          <AlertDialogDescription>
            Your current household will stay untouched. People, gifts and other portable records from this
            backup will be copied to a new private household. Any Personal Wishlist items in the backup will
            also be added to your account.
          </AlertDialogDescription>
        </AlertDialogHeader>
        <AlertDialogFooter>
          <AlertDialogCancel disabled={isRestoring}>Cancel</AlertDialogCancel>
          <Button
            busy={isRestoring && 'Recovering…'}
            onClick={() => onConfirm().finally(() => setOpen(false))}
          >
            Create recovered household
          </Button>
        </AlertDialogFooter>
      </AlertDialogContent>
    </AlertDialog>
  )
}
