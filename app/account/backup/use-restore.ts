/*
 * Leads from a chosen file to an open household. choose reads the file into either a preview or a
 * problem, restore sends that preview to be made into a household, and open moves the page there.
 * A new choice clears the preview of the last one first, so restore can't act on a file that is no
 * longer chosen.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useNavigate } from '@tanstack/react-router'
import { useRef, useState } from 'react'
import { setActiveHouseholdId } from '~/app/planning/households/active-household'
import { switchHousehold } from '~/app/planning/households/switch-household'
import { toast } from '~/app/ui/notices/toast'
import { type BackupPreview, BackupValidationError } from './backup-file'
import { restoreAdvice, restoreBackup } from './restore-backup'

const readFile = async (file: File) => (await import('./read-backup-file')).readBackupFile(file)

/** From the choice of a file to the household made of it. */
export function useRestore() {
  const queryClient = useQueryClient()
  const navigate = useNavigate()
  const [fileName, setFileName] = useState('')
  const [preview, setPreview] = useState<BackupPreview | null>(null)
  const [problem, setProblem] = useState('')
  const [isRestoring, setRestoring] = useState(false)
  // A ref and not state, because choose compares it after an await, when the state it closed over
  // would be that of an older render.
  const latest = useRef<File>(null)

  async function choose(file: File) {
    latest.current = file
    setFileName(file.name)
    setPreview(null)
    setProblem('')
    // A failure becomes a string here, so the typeof check below tells a message from a preview.
    const read = await readFile(file).catch((error: unknown) =>
      error instanceof BackupValidationError
        ? error.message
        : 'That backup could not be read. Choose the file again or try another backup.',
    )
    // If a second file is chosen while the first is still being read, the first result arrives
    // late and is dropped, whether good or bad.
    if (latest.current !== file) return
    if (typeof read === 'string') setProblem(read)
    else setPreview(read)
  }

  async function restore() {
    if (!preview || isRestoring) return
    setRestoring(true)
    setProblem('')
    try {
      const { household_id, household_name } = await restoreBackup(preview)
      toast.success('Recovered household created', {
        description: `${household_name} is ready. Your previous household was not overwritten.`,
      })
      // isRestoring stays true after a success, so another press can't create a second household
      // while the page is changing. open catches its own failures, so a failed navigation isn't
      // reported as a failed restore.
      await open(household_id)
    } catch (error) {
      const advice = restoreAdvice(error)
      setProblem(advice)
      toast.error("Couldn't restore the backup", { description: advice })
      setRestoring(false)
    }
  }

  /** Without a new page load, in which nobody would see the good news. */
  async function open(householdId: string) {
    try {
      await switchHousehold(queryClient, householdId)
      await navigate({ to: '/christmas', replace: true })
    } catch {
      // The household exists by now, so a switch that failed is made up for by storing its id and
      // loading the page anew.
      setActiveHouseholdId(householdId)
      location.replace('/christmas')
    }
  }

  return { fileName, preview, problem, isRestoring, choose, restore }
}
