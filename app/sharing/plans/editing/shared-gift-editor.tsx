import { Pencil } from 'lucide-react'
import { useState } from 'react'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { Button } from '~/app/ui/button'
import { toast } from '~/app/ui/notices/toast'
import { shownLater } from '~/app/ui/shown-later'
import { useOnce } from '~/app/ui/use-once'
import { sharedGiftNameId } from '../gift/show-shared-gift'
import { canCorrect } from '../gift/tasks-to-do'
import { getSharedPlanGiftRevision } from '../gift-edits'
import { sayNotRefreshed } from '../say-not-refreshed'
import type { SharedPlanGift } from '../shared-plan'
import './gift-editor.css'

const GiftEditingForm = shownLater(async () => (await import('./gift-editing-form')).GiftEditingForm)

/** A gift as it was when its revision was read. */
export interface GiftVersion {
  gift: SharedPlanGift
  revision: string
}

interface SharedGiftEditorProps {
  gift: SharedPlanGift
  permissionLevel: string
  /** Has the gift stay on the page while its form is open, or no longer. */
  keep: (giftId: string, isOpen: boolean) => void
  /** Reads the plan again, and answers this gift as it is now. */
  readAgain: (giftId: string) => Promise<SharedPlanGift>
  onChanged: () => Promise<unknown>
}

/** Changes, moves and removes a gift, at the foot of its card. */
export function SharedGiftEditor({
  gift,
  permissionLevel,
  keep,
  readAgain,
  onChanged,
}: SharedGiftEditorProps) {
  const [version, setVersion] = useState<GiftVersion | null>(null)
  const [isOpening, once] = useOnce()
  const mayEdit = canCorrect(permissionLevel)
  if (!mayEdit && !version) return null

  /** The revision comes first: what others change after it ends in a conflict, never in a loss. */
  async function readVersion() {
    try {
      const revision = await getSharedPlanGiftRevision(gift.id)
      setVersion({ revision, gift: await readAgain(gift.id) })
    } catch (error) {
      // It may be gone, or no longer theirs to change: the plan shows which.
      void onChanged().catch(() => {})
      throw error
    }
  }

  async function open() {
    try {
      await readVersion()
      keep(gift.id, true)
    } catch (error) {
      toast.error("Couldn't open this gift for editing", { description: describeRecoveryAction(error) })
    }
  }

  function close() {
    setVersion(null)
    keep(gift.id, false)
  }

  async function finish() {
    close()
    await onChanged().catch(() => sayNotRefreshed('Saved'))
  }

  return (
    <div className="gift-editor">
      <Button
        variant="ghost"
        size="sm"
        busy={isOpening && 'Edit gift'}
        aria-expanded={!!version}
        aria-describedby={sharedGiftNameId(gift.id)}
        onClick={() => (version ? close() : once(open))}
      >
        <Pencil />
        {version ? 'Close editing' : 'Edit gift'}
      </Button>
      {version && (
        <GiftEditingForm version={version} mayEdit={mayEdit} onReload={readVersion} onDone={finish} />
      )}
    </div>
  )
}
