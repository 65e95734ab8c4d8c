/*
 * Collects gift ideas from pasted text, the clipboard, a picture or a share into one queue, and
 * imports the selected rows. Whatever the source, text becomes drafts, drafts become rows, and
 * addRows puts them into the queue, with what doesn't fit going back to the text box. The queue,
 * the picture and the choices are then read by useImportGifts, whose callbacks save what is left
 * and clear the page once nothing waits. Shares have an order to keep: the picture before must be
 * settled before new rows come in.
 */
import { useNavigate } from '@tanstack/react-router'
import { ClipboardPaste, Image } from 'lucide-react'
import { useMemo, useState } from 'react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { saveDraft } from '~/app/planning/drafts/device-drafts'
import type { CaptureSource } from '~/app/planning/gifts/capture-sources'
import { getPlanningMode } from '~/app/planning/plans/planning-mode'
import { type PlanningView, usePlanning } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { FileButton } from '~/app/ui/fields/file-button'
import { FormField } from '~/app/ui/fields/form-field'
import { Textarea } from '~/app/ui/fields/textarea'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { toast } from '~/app/ui/notices/toast'
import { Figures } from '~/app/ui/page/figures'
import { Loading } from '~/app/ui/page/loading'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { shownLater } from '~/app/ui/shown-later'
import { Skeleton } from '~/app/ui/skeleton'
import { DesktopSaveButton } from '../clipboard/desktop-save-button'
import { ImportScreenshotPanel } from '../screenshots/import-screenshot-panel'
import { useImportScreenshot } from '../screenshots/use-import-screenshot'
import { getShareReceiver } from '../shared-in/share-receiver'
import { useIsSameVisit } from '../shared-in/use-is-same-visit'
import { parseTextToGiftDrafts } from '../shared-text/gift-draft'
import { duplicateHint } from './duplicate-hint'
import { type ImportQueueRow, toQueueRows } from './import-queue'
import type { ImportChoices } from './imported-gift'
import type { ImportGiftsParams } from './shared-in-text'
import { isToImport, useImportGifts } from './use-import-gifts'
import { useImportQueue } from './use-import-queue'
import { useSharedIn } from './use-shared-in'

/**
 * Imported dynamically and rendered only once the queue has rows, so an empty page doesn't wait
 * for the panel's code.
 */
const ImportQueuePanel = shownLater(async () => (await import('./import-queue-panel')).ImportQueuePanel)

/**
 * Import is mounted only after the planning has loaded, so its hooks and first state never see a
 * loading plan. Should isLoading become true again, Import would unmount and lose its texts and
 * choices.
 */
export function ImportGiftsPage({ params }: { params: ImportGiftsParams }) {
  const planning = usePlanning()
  if (planning.isLoading) {
    return (
      <Loading label="Loading import">
        <Skeleton className="h-80" />
      </Loading>
    )
  }
  return <Import planning={planning} params={params} />
}

function Import({ planning, params }: { planning: PlanningView; params: ImportGiftsParams }) {
  const { id: userId } = useSignedInUser()
  const navigate = useNavigate()
  const isSameVisit = useIsSameVisit()
  const importQueue = useImportQueue()
  const { queue } = importQueue
  // The function runs on the first render only: a planning mode that changes later doesn't
  // overwrite the occasion chosen here.
  const [choices, setChoices] = useState<ImportChoices>(() => ({
    occasion: getPlanningMode(),
    importStage: 'idea',
    storageLocation: '',
  }))
  // Either the id of one person for all rows added from now on, or 'individual', which leaves each
  // row the person it was found with.
  const [sameRoomId, setSameRoomId] = useState('individual')
  const [bulkText, setBulkText] = useState('')
  const [isReading, setReading] = useState(false)
  const [screenshotText, setScreenshotText] = useState('')
  const [timesAdded, setTimesAdded] = useState(0)
  function addRows(found: ImportQueueRow[], text: string) {
    // Looked up again at each adding, as the person chosen may no longer be active. The rows then
    // get null, not an id that leads nowhere.
    const roomId = planning.activeRooms.find(({ id }) => id === sameRoomId)?.id ?? null
    const rows = sameRoomId === 'individual' ? found : found.map((row) => ({ ...row, roomId }))
    // The text goes along because the queue gives back the part of it that found no room.
    const left = importQueue.add(rows, text)
    if (!left) return
    setBulkText((text) => [text.trim(), left].filter(Boolean).join('\n'))
    toast.error('Your import queue is full', {
      description: 'The rest is waiting in the box. Add it once these gifts are imported.',
    })
  }
  // Earlier picture first: the other way round, changeAll would give the old picture to the new
  // rows as well. The callback uses screenshot, which is declared further down, so it must not be
  // called while this render is still running.
  const shared = useSharedIn(params, (rows, text) => {
    keepLastPicture()
    addRows(rows, text)
  })
  const receiver = shared.pictureKey ? getShareReceiver() : null
  const screenshot = useImportScreenshot({
    text: screenshotText,
    onTextChange: setScreenshotText,
    disabled: false,
    shared: receiver && shared.pictureKey ? { key: shared.pictureKey, receiver } : null,
  })

  /** Another share comes in: the picture before it stays with its gifts, and so does what could be read on it. */
  function keepLastPicture() {
    // Taken before anything is forgotten, as the rows below still need it.
    const { photo } = screenshot
    // Before changeAll, so that gifts read from the picture are among the rows that receive it.
    if (screenshotText.trim()) addScreenshotDetails()
    // Rows with a photo of their own keep it.
    if (photo) importQueue.changeAll((row) => ({ photo: row.photo ?? photo }))
    if (screenshot.status) screenshot.forget()
  }

  const { isImporting, importSelectedGifts } = useImportGifts({
    planning,
    importQueue,
    choices,
    photo: screenshot.photo,
    // Saves the rows that still wait, not the queue of this render, which may hold gifts that are
    // imported by now.
    onImported(waiting) {
      const draft = { ...choices, bulkText, queue: waiting, sameRoomId, screenshotText }
      // The last argument says whether anything is left: rows, or text in either box. Choices
      // alone don't count.
      saveDraft(userId, 'import-gifts', draft, !!(waiting.length || bulkText.trim() || screenshotText.trim()))
    },
    async onEnd(waiting) {
      await shared.end()
      // Asked after the await, since somebody may have left or opened another share in the
      // meantime. Clearing and navigating would then hit the wrong visit. With rows still waiting,
      // the picture and the address stay, too.
      if (waiting.length > 0 || !isSameVisit()) return
      screenshot.forget()
      setScreenshotText('')
      // Opened again, the page would offer once more what is imported by now.
      void navigate({ to: '/import-gifts', search: {}, replace: true })
    },
  })

  // Serves the form and the clipboard button alike. The early return for a text without gifts
  // leaves the box as it is, and the finally still ends the busy state.
  async function addTextToQueue(text: string, source: CaptureSource = 'bulk_import') {
    setReading(true)
    try {
      // Loaded on first use inside the try, so a failed download is reported like a text that
      // can't be read.
      const { pastedGifts } = await import('./listed-gifts')
      const drafts = pastedGifts(text, planning.activeRooms)
      if (drafts.length === 0) return toast.error('No gift ideas found')
      // What was copied leaves alone what is being written.
      setBulkText((written) => (written === text ? '' : written))
      // Must follow the clearing of the box, because addRows may append what the full queue left
      // over. The other way round, the box would no longer equal the text, and all of it would
      // stay there beside the rest.
      addRows(toQueueRows(drafts, source), text)
      setTimesAdded((times) => times + 1)
    } catch (error) {
      toast.error("Couldn't read this text", { description: describeRecoveryAction(error) })
    } finally {
      setReading(false)
    }
  }

  async function pasteCopiedLink() {
    try {
      const text = await navigator.clipboard.readText()
      // Not awaited: addTextToQueue reports its own errors, and the catch below is for a clipboard
      // that can't be read.
      if (text.trim()) void addTextToQueue(text, 'clipboard')
      else toast.error('Your clipboard is empty')
    } catch {
      toast.error('Clipboard access needs your permission', {
        description: 'Paste the link into the box instead.',
      })
    }
  }

  function addScreenshotDetails() {
    const drafts = parseTextToGiftDrafts(screenshotText)
    if (drafts.length === 0) return toast.error('No gift details found')
    setScreenshotText('')
    // screenshotText is still the full text here, since setting state changes it only for the next
    // render. A gift that came by a share keeps the source named in the address.
    addRows(toQueueRows(drafts, params.source ?? 'screenshot'), screenshotText)
    setTimesAdded((times) => times + 1)
  }

  const { allItems, rooms } = planning
  // Each row is compared with all gifts, so this is kept between renders: typing in the box
  // changes none of the three and repeats nothing.
  const hints = useMemo(
    () => new Map(queue.map((row) => [row.id, duplicateHint(row, allItems, rooms)])),
    [queue, allItems, rooms],
  )
  // The map has an entry for every row, null where nothing matches. Three rows with one hint count
  // as 1.
  const duplicates = [...hints.values()].filter(Boolean).length

  return (
    <>
      <PageBar
        back={<BackLink to={choices.occasion === 'birthday' ? '/birthdays' : '/christmas'}>Back</BackLink>}
      />
      <PageTitle eyebrow="Import helper" title="Bring gift ideas straight in">
        Share, paste or screenshot. Nothing is saved until you review the import queue.
      </PageTitle>
      <Figures
        label="Import queue summary"
        figures={{
          Found: queue.length,
          Selected: queue.filter(isToImport).length,
          'Possible duplicates': duplicates,
        }}
      />
      <form
        className="grid gap-4"
        onSubmit={(event) => {
          // Without this the browser would submit the form itself and reload the page, and the
          // text would be lost.
          event.preventDefault()
          void addTextToQueue(bulkText)
        }}
      >
        <div className="import-sources">
          <Button
            type="button"
            variant="secondary"
            disabled={isImporting}
            onClick={() => void pasteCopiedLink()}
          >
            <ClipboardPaste />
            Paste copied link
          </Button>
          <FileButton
            variant="secondary"
            accept="image/*"
            disabled={isImporting}
            onChoose={(file) => void screenshot.readPickedScreenshot(file)}
          >
            <Image />
            Screenshot / photo
          </FileButton>
        </div>
        <FormField
          label="Paste links, wishlist text or an email"
          hint="Private wishlist? Copy several item links, or share product/email text into Tovera and review everything here."
        >
          <Textarea
            rows={5}
            maxLength={1_000_000}
            placeholder={
              'Paste one or many product links here…\nOr text like: Bluey playset £24.99 from Argos'
            }
            disabled={isImporting}
            value={bulkText}
            onChange={({ target }) => setBulkText(target.value)}
          />
        </FormField>
        <Button variant="outline" busy={isReading && 'Reading…'} disabled={isImporting || !bulkText.trim()}>
          Add to import queue
        </Button>
      </form>
      <ImportScreenshotPanel
        screenshot={screenshot}
        text={screenshotText}
        onTextChange={setScreenshotText}
        disabled={isImporting}
        onUse={addScreenshotDetails}
      />
      {queue.length > 0 ? (
        <ImportQueuePanel
          importQueue={importQueue}
          timesAdded={timesAdded}
          people={planning.activeRooms}
          hints={hints}
          choices={choices}
          onChoose={(chosen) => setChoices({ ...choices, ...chosen })}
          sameRoomId={sameRoomId}
          onSameRoom={setSameRoomId}
          isImporting={isImporting}
          onImport={() => void importSelectedGifts()}
        />
      ) : (
        <EmptyState missing="gifts" title="Your import queue is empty">
          <p>Paste a wishlist, share a product, or add a screenshot above.</p>
        </EmptyState>
      )}
      <DesktopSaveButton disabled={isImporting} />
    </>
  )
}
