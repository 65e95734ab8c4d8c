/*
 * Lists the traditions of one scope with the years in which they were kept, and lets the reader
 * add, change, mark done, archive and restore them. Data and writes come from one `useTraditions`
 * object, which the form shares. The section itself keeps only what is in the form and whether the
 * form has ever been opened, and both change through `show`. While a write runs, the buttons of
 * the listed traditions are disabled, so that a second one is not started from there.
 */
import { Check, Clock, Plus } from 'lucide-react'
import { useState } from 'react'
import { noConnection } from '~/app/core/backend/backend-error'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { Disclosure } from '~/app/ui/page/disclosure'
import { Loading } from '~/app/ui/page/loading'
import { Section } from '~/app/ui/page/section'
import { shownLater } from '~/app/ui/shown-later'
import { Skeleton } from '~/app/ui/skeleton'
import type { Tradition } from '../records'
import { type TraditionsScope, useTraditions } from './use-traditions'
import './traditions-section.css'

/**
 * Imported dynamically, so the form's code can be loaded apart from that of the section.
 */
const TraditionForm = shownLater(async () => (await import('./tradition-form')).TraditionForm)

/**
 * `personName` is used for the introduction only. Everything else is the scope that goes to
 * `useTraditions`.
 */
interface TraditionsSectionProps extends TraditionsScope {
  personName?: string
}

/** The small rituals that are repeated every year, and the years in which they were. */
export function TraditionsSection({ personName, ...scope }: TraditionsSectionProps) {
  const traditions = useTraditions(scope)
  // `running` is null while nothing is being written. Any other value locks the cards and the
  // Restore buttons.
  const { query, active, archived, running } = traditions
  /** The tradition in the form, as it was opened. */
  const [edited, setEdited] = useState<Tradition | 'new' | null>(null)
  // "new" while adding, an id while changing, undefined while closed. As the form's key it makes a
  // switch from one tradition to another mount a new form, instead of keeping the texts typed for
  // the one before.
  const editedId = edited === 'new' ? edited : edited?.id
  // Stays true from the first opening on. The Add button is mounted again each time the form
  // closes and should take the focus then, but not when the page first appears.
  const [wasOpen, setWasOpen] = useState(false)

  // Opening, switching and closing all pass through here, so an error from an earlier action does
  // not stay on the screen beside a form it has nothing to do with.
  function show(next: typeof edited) {
    traditions.forgetError()
    setEdited(next)
    setWasOpen(true)
  }

  // Serves for archiving and restoring. If the tradition is the one in the form, the form closes,
  // but only after the write has succeeded: on a failure it stays open with what was typed.
  async function setArchived(tradition: Tradition, isArchived: boolean) {
    const isSaved = await traditions.setArchived(tradition, isArchived)
    if (isSaved && editedId === tradition.id) show(null)
  }

  // The order of the branches matters. A first load shows skeletons, unless the query is paused
  // for want of a connection. It then falls through to the message with "Try again", where
  // `noConnection()` stands in for an error the query does not have. Data that is there stays
  // visible even if a later read fails, because the test is for data and not for an error. Only
  // loaded data can lead to "No traditions saved yet".
  return (
    <Section
      data-traditions-section
      title="Traditions"
      controls={
        !edited && (
          // The form it follows is gone, and with it what had the focus.
          <Button variant="secondary" autoFocus={wasOpen} onClick={() => show('new')}>
            <Plus />
            Add
          </Button>
        )
      }
    >
      <p className="text-small text-muted-foreground">
        Little things you like to repeat for {personName ?? 'this birthday'}.
      </p>
      {edited && (
        <TraditionForm
          key={editedId}
          tradition={edited === 'new' ? undefined : traditions.latest(edited)}
          traditions={traditions}
          onClose={() => show(null)}
        />
      )}
      {traditions.error && <FieldError>{traditions.error}</FieldError>}
      {query.isPending && !query.isPaused ? (
        <Loading label="Loading traditions" className="mt-4">
          <Skeleton className="h-20" />
          <Skeleton className="h-20" />
        </Loading>
      ) : !query.data ? (
        <div role="alert" className="mt-4 grid justify-items-start gap-1 text-small">
          <h3 className="font-bold">Traditions couldn’t load.</h3>
          <p className="text-muted-foreground">{describeRecoveryAction(query.error ?? noConnection())}</p>
          <Button variant="outline" className="mt-2" onClick={() => query.refetch()}>
            Try again
          </Button>
        </div>
      ) : active.length === 0 ? (
        <div className="mt-4 text-small">
          <h3 className="font-bold">No traditions saved yet.</h3>
          <p className="text-muted-foreground">Add one small ritual you’d like to remember for next time.</p>
        </div>
      ) : (
        <ul className="traditions">
          {active.map((tradition) => (
            <ActiveTradition
              key={tradition.id}
              tradition={tradition}
              year={scope.year}
              years={traditions.yearsOf(tradition)}
              disabled={running !== null}
              onDone={() => traditions.markDone(tradition)}
              onEdit={() => show(tradition)}
              onArchive={() => setArchived(tradition, true)}
            />
          ))}
        </ul>
      )}
      {archived.length > 0 && (
        <div className="archived-traditions">
          <Disclosure summary={`Archived traditions (${archived.length})`}>
            <ul>
              {archived.map((tradition) => {
                // Archiving keeps the history, so the years are still listed. Restoring is the
                // only action offered here: marking done and editing need an active tradition.
                const years = traditions.yearsOf(tradition)
                return (
                  <li key={tradition.id}>
                    <div>
                      <h3 className="text-gift font-bold">{tradition.name}</h3>
                      {years.length > 0 && <p className="tradition-years">Completed: {years.join(', ')}</p>}
                    </div>
                    <Button
                      variant="secondary"
                      disabled={running !== null}
                      onClick={() => setArchived(tradition, false)}
                    >
                      Restore
                    </Button>
                  </li>
                )
              })}
            </ul>
          </Disclosure>
        </div>
      )}
      <p className="mt-3 text-support text-muted-foreground">
        Traditions repeat without being copied into a new gift or plan. Marking one done keeps that year in
        its history.
      </p>
    </Section>
  )
}

interface ActiveTraditionProps {
  tradition: Tradition
  /**
   * The birthday year that "Mark done" is about, which need not be the current calendar year.
   */
  year: number
  /** In which it was done, the latest first. */
  years: number[]
  /**
   * True while any tradition is being written, not just this one.
   */
  disabled: boolean
  onDone: () => void
  onEdit: () => void
  onArchive: () => void
}

function ActiveTradition({ tradition, year, years, disabled, ...card }: ActiveTraditionProps) {
  // Being done is not a flag of its own: it means that this year is among `years`. With `year`
  // 2025 and `years` 2025, 2024 and 2022, the badge reads "Done · 2025" and the line below lists
  // 2024, 2022.
  const isDone = years.includes(year)
  const before = years.filter((done) => done !== year)
  // Once the year is done, its button stays disabled and only says so, as a card offers no way to
  // take that back. Edit and Archive remain available.
  return (
    <li>
      <header>
        <h3 className="text-gift font-bold">{tradition.name}</h3>
        {isDone ? (
          <Badge variant="bought">
            <Check />
            Done · {year}
          </Badge>
        ) : (
          <Badge variant="outline">{year}</Badge>
        )}
      </header>
      {tradition.timing_note && (
        <p className="tradition-timing">
          <Clock />
          {tradition.timing_note}
        </p>
      )}
      {tradition.notes && <p className="whitespace-pre-line">{tradition.notes}</p>}
      {before.length > 0 && <p className="tradition-years">Done before: {before.join(', ')}</p>}
      <div>
        <Button variant="secondary" disabled={disabled || isDone} onClick={card.onDone}>
          {isDone ? 'Done' : 'Mark done'}
        </Button>
        <Button variant="ghost" narrow disabled={disabled} onClick={card.onEdit}>
          Edit
        </Button>
        <Button variant="ghost" narrow disabled={disabled} onClick={card.onArchive}>
          Archive
        </Button>
      </div>
    </li>
  )
}
