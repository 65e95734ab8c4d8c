/*
 * Takes one screenshot from being picked to its gifts being saved. Picking a file clears
 * everything, a scan turns the image into products, the user ticks and adjusts those, and an
 * import hands the ticked ones to the caller and notes which came through. What the picture gave
 * and what the user decided are two states that are reset together, because choices are kept as
 * positions in the product list and mean nothing for another scan. Refs hold what has to act
 * between renders: the running scan, the import lock and the closing timer.
 */
import { useEffect, useRef, useState } from 'react'
import { prepareImageDataUrl } from '~/app/core/images/prepare-image'
import { validateGiftPhotoFile } from '../photos/photo-file'
import { extractGiftsFromScreenshot } from './extract-gifts.functions'
import { buildScanImportBatch, formatScanImportStatus, type ScanChoice } from './scan-import'
import type { ScanImportEntry, ScanImportResult, ScanProductCandidate } from './scan-product'
import { useScreenshotCrops } from './use-screenshot-crops'

interface ScreenshotScanOptions {
  /** Saves products one after another, and answers how many it did. */
  onImportMany: (picked: ScanImportEntry[]) => Promise<ScanImportResult>
  /** Called a moment after everything that was chosen is saved. */
  onFinished?: () => void
  disabled?: boolean
}

export type ScreenshotScan = ReturnType<typeof useScreenshotScan>

/**
 * Shared by every reset, so updates build new arrays and maps instead of changing these.
 */
const nothingChosen: ScanChoice = {
  selectedIndices: [],
  savedIndices: [],
  manualPhotos: new Map(),
  approvedCropIndices: [],
  singlePhotoApproved: false,
}

interface Scan {
  image: File | null
  products: ScanProductCandidate[]
  work: 'scanning' | 'importing' | null
  status: string
  error: string
  /** The last save may have arrived: no other begins until somebody has looked. */
  verifyBeforeRetry: boolean
  /** How many gifts were saved, once all are. */
  successCount: number
}

const empty: Scan = {
  image: null,
  products: [],
  work: null,
  status: '',
  error: '',
  verifyBeforeRetry: false,
  successCount: 0,
}

/** One picture, the products found on it, and what becomes of them. */
export function useScreenshotScan({ onImportMany, onFinished, disabled = false }: ScreenshotScanOptions) {
  const [scan, setScan] = useState(empty)
  const [choice, setChoice] = useState(nothingChosen)
  // Cutting starts over whenever the image or the products array is a new object. Merging with
  // change keeps both references, so a new status or error does not cut the photos again.
  const batchCrops = useScreenshotCrops(scan.image, scan.products)
  /** Ended when its answer no longer matters. */
  const current = useRef<AbortController>(undefined)
  // A ref, since it changes at once: a second click before the next render would still see the old
  // scan.work.
  const isImporting = useRef(false)
  const finish = useRef<ReturnType<typeof setTimeout>>(undefined)
  const change = (part: Partial<Scan>) => setScan((before) => ({ ...before, ...part }))
  const choose = (part: Partial<ScanChoice>) => setChoice((before) => ({ ...before, ...part }))

  function leave() {
    current.current?.abort()
    clearTimeout(finish.current)
  }
  // The first render's function is good enough at unmounting, as it reads nothing but refs.
  const leaveAtLast = useRef(leave)
  useEffect(() => () => leaveAtLast.current(), [])

  function reset(next: Partial<Scan> = {}) {
    leave()
    setScan({ ...empty, ...next })
    setChoice(nothingChosen)
  }

  async function runScreenshotScan() {
    const { image } = scan
    if (!image || disabled || scan.work) return
    const running = new AbortController()
    current.current = running
    const { signal } = running
    change({ work: 'scanning', status: '', error: '' })
    try {
      const imageDataUrl = await prepareImageDataUrl(image)
      // Preparing the image takes no signal, so a screenshot replaced meanwhile is noticed here,
      // before anything is sent.
      if (signal.aborted) return
      const { products } = await extractGiftsFromScreenshot({ data: { imageDataUrl }, signal })
      if (signal.aborted) return
      // Ticks from an earlier scan would point at whatever product now has the same position.
      setChoice(nothingChosen)
      const status = products.length > 0 ? foundSome : foundNone
      change({ products, work: null, status, verifyBeforeRetry: false })
    } catch {
      // After an abort the state already belongs to another picture or to nobody, so a late
      // failure stays silent.
      if (!signal.aborted) change({ work: null, status: notRead })
    }
  }

  const isReady =
    !!scan.image && !scan.successCount && !scan.verifyBeforeRetry && choice.selectedIndices.length > 0

  /** Answers whether everything that was ticked is saved. */
  async function importScanSelection() {
    if (!isReady || disabled || isImporting.current) return false
    const { entries, missingApprovedPhoto } = buildScanImportBatch({ ...choice, ...scan, batchCrops })
    if (entries.length === 0) return false
    if (missingApprovedPhoto) {
      change({ error: 'Your selected product photo is still being prepared. Try again.' })
      return false
    }
    isImporting.current = true
    change({ work: 'importing', error: '' })
    const picked = entries.map(({ candidate, croppedPhoto }) => ({ candidate, croppedPhoto }))
    // A rejected save may still have arrived, so it counts as unknown and blocks another try until
    // confirmChecked is called.
    const result = await onImportMany(picked).catch(() => null)
    isImporting.current = false
    if (!result) {
      change({ work: null, verifyBeforeRetry: true, error: notConfirmed })
      return false
    }

    // Products are saved in order, so the count alone tells which ones: with indices 0, 2 and 5
    // sent and two saved, 0 and 2 are done and 5 stays ticked.
    const saved = entries.slice(0, result.saved).map(({ index }) => index)
    const isOpen = (index: number) => !saved.includes(index)
    // Built on the latest choice, because photos can still be changed while the save is awaited.
    setChoice((before) => ({
      ...before,
      savedIndices: [...before.savedIndices, ...saved],
      selectedIndices: before.selectedIndices.filter(isOpen),
      approvedCropIndices: before.approvedCropIndices.filter(isOpen),
      manualPhotos: new Map([...before.manualPhotos].filter(([index]) => isOpen(index))),
    }))
    if (!result.error && saved.length === entries.length) {
      change({ work: null, status: '', successCount: saved.length })
      // The timer is kept so that a reset or unmounting can cancel it.
      if (onFinished) finish.current = setTimeout(onFinished, 1_600)
      return true
    }
    // Fewer saved than sent without an error is unexplained, so it is treated like an unconfirmed
    // save.
    const verify = result.verifyBeforeRetry || !result.error
    change({
      work: null,
      verifyBeforeRetry: verify,
      error: result.error ?? "We couldn't confirm every gift. Check your gift list before retrying.",
      status: formatScanImportStatus(saved.length, entries.length, verify),
    })
    return false
  }

  const isStill = disabled || scan.work === 'importing'
  return {
    ...scan,
    ...choice,
    batchCrops,
    disabled,
    /** Something is ticked that can be saved. */
    isReady,
    /** Nothing can be chosen now. */
    isStill,
    isScanning: scan.work === 'scanning',
    isImporting: scan.work === 'importing',
    runScreenshotScan,
    importScanSelection,
    removeScreenshot: () => reset(),
    chooseScreenshot(file: File) {
      const check = validateGiftPhotoFile(file)
      // A file that fails the check clears the previous picture and its products too.
      reset(check.ok ? { image: file, status: lookFirst } : { status: check.message || notValid })
    },
    toggle(index: number) {
      if (isStill || choice.savedIndices.includes(index)) return
      // The approval for a single photo does not outlast a change in what is ticked.
      choose({ selectedIndices: toggled(choice.selectedIndices, index), singlePhotoApproved: false })
    },
    choosePhoto(index: number, file: File | null) {
      if (choice.savedIndices.includes(index)) return
      const check = file && validateGiftPhotoFile(file)
      // The photo chosen before stays in place when the new one is refused.
      if (check && !check.ok) return change({ error: check.message || 'Choose a valid product photo.' })
      const manualPhotos = new Map(choice.manualPhotos)
      if (file) manualPhotos.set(index, file)
      else manualPhotos.delete(index)
      choose({ manualPhotos })
      change({ error: '' })
    },
    approveCrop: (index: number) =>
      choose({ approvedCropIndices: toggled(choice.approvedCropIndices, index) }),
    approveSingleCrop(index: number, isApproved: boolean) {
      // Taken out first, so approving twice does not list the index twice.
      const others = choice.approvedCropIndices.filter((other) => other !== index)
      choose({
        singlePhotoApproved: isApproved,
        approvedCropIndices: isApproved ? [...others, index] : others,
      })
    },
    confirmChecked: () => change({ verifyBeforeRetry: false }),
  }
}

const toggled = (indices: readonly number[], index: number) =>
  indices.includes(index) ? indices.filter((other) => other !== index) : [...indices, index]

const lookFirst = 'Review the image for private details before sending it to AI.'
const notValid = 'Choose a valid screenshot.'
const foundSome = 'Review the possible matches below. Nothing has been saved.'
const foundNone = 'No reliable gift details were found. Try another screenshot or enter details manually.'
const notRead = "We couldn't read that screenshot. Try another image or enter the gift manually."
const notConfirmed = 'The gift save could not be confirmed. Check your saved gifts before retrying.'
