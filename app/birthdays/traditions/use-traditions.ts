import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { resultOf, type SaveResult } from '~/app/planning/saving/save-result'
import { toast } from '~/app/ui/notices/toast'
import type { Tradition } from '../records'
import {
  createTradition,
  listTraditions,
  markTraditionDone,
  setTraditionArchived,
  traditionsQueryKey,
  updateTradition,
} from './traditions'

export interface TraditionsScope {
  householdId: string
  occasion: Tradition['occasion']
  /** The year in which they are done next. */
  year: number
  roomId?: string
}

export interface TraditionTexts {
  name: string
  timingNote: string
  notes: string
}

/** The traditions of one person or household, and all that can be done with them, one thing at a time. */
export function useTraditions({ year, ...scope }: TraditionsScope) {
  const queryClient = useQueryClient()
  const queryKey = traditionsQueryKey(scope)
  const query = useQuery({ queryKey, queryFn: () => listTraditions(scope) })
  const [running, setRunning] = useState<string | null>(null)
  const [error, setError] = useState<string | null>(null)
  const isRunning = useRef(false)
  const { traditions = [], occurrences = [] } = query.data ?? {}

  async function run<Saved>(
    action: string,
    write: () => Promise<Saved>,
    done: string,
  ): Promise<SaveResult<Saved>> {
    if (isRunning.current) return { ok: false, why: 'failed' }
    isRunning.current = true
    setRunning(action)
    setError(null)
    const result = await resultOf(write)
    if (result.ok) toast.success(done)
    const read = queryClient.invalidateQueries({ queryKey })
    // The list says how things stand before anything else can be pressed, unless nothing can be heard.
    if (result.ok || result.why !== 'unconfirmed') await read
    isRunning.current = false
    setRunning(null)
    return result
  }

  /** For what isn't in the form, which tells by itself what went wrong. */
  async function runAndTell<Saved>(...about: Parameters<typeof run<Saved>>) {
    const result = await run(...about)
    if (!result.ok) setError(describeRecoveryAction(result.error, undefined, { mayHaveSaved: true }))
    return result.ok
  }

  return {
    query,
    active: traditions.filter((tradition) => !tradition.archived_at),
    archived: traditions.filter((tradition) => tradition.archived_at),
    /** As it is now, also when somebody else archived it meanwhile. */
    latest: (opened: Tradition) => traditions.find(({ id }) => id === opened.id) ?? opened,
    yearsOf: ({ id }: Tradition) =>
      occurrences.filter((done) => done.tradition_id === id).map((done) => done.occasion_year),
    /** `new`, or the id of the tradition that something is being done with. */
    running,
    error,
    forgetError: () => setError(null),
    add: (id: string, texts: TraditionTexts) =>
      run('new', () => createTradition({ id, ...scope, ...texts }), 'Tradition added'),
    update: ({ id, updated_at }: Tradition, texts: TraditionTexts) =>
      run(id, () => updateTradition({ id, expectedUpdatedAt: updated_at, ...texts }), 'Tradition updated'),
    markDone: ({ id }: Tradition) =>
      runAndTell(id, () => markTraditionDone(id, year), `Marked done for ${year}`),
    setArchived: ({ id, updated_at }: Tradition, archived: boolean) =>
      runAndTell(
        id,
        () => setTraditionArchived(id, archived, updated_at),
        archived ? 'Tradition archived' : 'Tradition restored',
      ),
  }
}
