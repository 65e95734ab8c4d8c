/*
 * Holds the state of one gift form and ties its parts together: entries, validation, chosen files,
 * the screenshot scan and saving. The typed gift goes through check and then saveItemForm, while
 * products from a screenshot go through importMany, which uses the same people, occasion and
 * household. The save it returns runs the scan first and the typed gift after it.
 */
import { useRef, useState } from 'react'
import { useChosenFile } from '../photos/use-chosen-file'
import { useFormSaving } from '../saving/use-form-saving'
import type { ScanImportEntry, ScanImportResult } from '../scanning/scan-product'
import { useScreenshotScan } from '../scanning/use-screenshot-scan'
import { importScanCandidates } from './import-scan-candidates'
import { type ItemFormContext, isHandmadeForm } from './item-form-payload'
import {
  type ItemFormValues,
  itemFormValuesFromItem,
  type NewItemDefaults,
  newItemFormValues,
} from './item-form-values'
import { type SaveItem, saveItemForm } from './save-item-form'
import { tieFields } from './tie-fields'
import { validateItemForm } from './validate-item-form'

export interface ItemFormOptions extends ItemFormContext, NewItemDefaults {
  householdId?: string
  onSubmit: SaveItem
}

export type ItemForm = ReturnType<typeof useItemForm>

export function useItemForm(options: ItemFormOptions, onSaved: () => void) {
  const { mode, item, rooms } = options
  // The details start open for a gift that is edited, or when notes are given that would otherwise
  // be hidden.
  const [areDetailsOpen, openDetails] = useState(!!item || !!options.defaultNotes?.trim())
  // An edited gift keeps its own household. A new one takes the household of the options, then
  // that of the first room chosen, then that of the first room there is.
  const photoHouseholdOf = ({ roomIds }: ItemFormValues) =>
    item?.household_id ??
    options.householdId ??
    (rooms.find(({ id }) => roomIds.includes(id)) ?? rooms[0])?.household_id
  // form is declared further down, which works because refuse reads it only when it is called,
  // after this render has set it.
  const refuse = (message: string | null) => form.setProblem(message === null ? null : { message })
  const files = { photo: useChosenFile(refuse), receipt: useChosenFile(refuse) }
  const form = useFormSaving<ItemFormValues>({
    stored: item ? itemFormValuesFromItem(item) : newItemFormValues(options),
    check(entries) {
      const problem = validateItemForm(entries, mode, item, rooms)
      // A missing name leaves the details as they are, but any other problem opens them.
      if (problem && problem.field !== 'name') openDetails(true)
      return problem
    },
    save: (entries) =>
      saveItemForm({
        ...options,
        entries,
        files: { photo: files.photo.file, receipt: files.receipt.file },
        photoHouseholdId: photoHouseholdOf(entries),
      }),
    onSaved,
  })
  const { entries, state, submit } = form
  const hasName = !!entries.name.trim()
  const scan = useScreenshotScan({
    disabled: form.isSaving,
    onImportMany: importMany,
    // What was typed besides is still to be saved.
    onFinished: () => hasName || onSaved(),
  })
  // Kept across renders and handed to each import, so what is noted for a file is still there on
  // another try. The weak keys don't keep the files in memory.
  const uploads = useRef(new WeakMap<File, string>())

  /** Saves products of a screenshot, for the people and the occasion chosen here. */
  async function importMany(picked: ScanImportEntry[]): Promise<ScanImportResult> {
    const result = await form.saveBesides(() =>
      importScanCandidates(picked, {
        ...options,
        entries,
        photoHouseholdId: photoHouseholdOf(entries),
        uploads: uploads.current,
      }),
    )
    // No result means that the import didn't run, so nothing was saved and nothing needs checking
    // before a retry.
    return result ?? { saved: 0, error: 'A save is already in progress.', verifyBeforeRetry: false }
  }

  return {
    ...form,
    mode,
    item,
    rooms,
    files,
    photoHouseholdId: photoHouseholdOf(entries),
    isHandmade: isHandmadeForm(mode, entries),
    isBought: entries.status === 'bought',
    areDetailsOpen,
    openDetails,
    scan,
    /** A gift that may have been saved is only saved again once somebody has looked for it. */
    canSave: state !== 'unconfirmed' && (hasName || scan.isReady),
    /** Saves what is ticked of a screenshot, then what is typed. */
    async save() {
      if (state === 'unconfirmed') return
      // With a scan ready and no name typed, only the import runs. With a name, the typed gift
      // follows, but only if the import succeeded.
      if (scan.isReady && (!(await scan.importScanSelection()) || !hasName)) return
      return submit()
    },
    ...tieFields(form),
  }
}
