/*
 * Renders the queue between finding gifts and saving them, and keeps no state of its own: the rows
 * live in the queue object, the choices, hints and person for all come in as props, and edits go
 * back through callbacks or methods of the queue. Counts and labels are worked out anew at each
 * render. The person chosen for all and the persons of the rows are separate records, so the
 * handlers here keep one from contradicting the other. While an import runs, the fields and the
 * buttons that change rows are disabled.
 */
import { useEffect, useRef } from 'react'
import { countOf } from '~/app/core/text/count-of'
import { PersonOptions } from '~/app/planning/people/person-select'
import type { Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Select } from '~/app/ui/fields/select'
import { Section } from '~/app/ui/page/section'
import { headingOf } from '~/app/ui/way-on'
import { ImportRow } from './import-row'
import { comesInBought, type ImportChoices } from './imported-gift'
import { isToImport } from './use-import-gifts'
import type { ImportQueue } from './use-import-queue'
import './import-queue.css'

interface ImportQueuePanelProps {
  importQueue: ImportQueue
  /** How often somebody has added to it: each time that leads here. */
  timesAdded: number
  people: readonly Room[]
  /** By the ids of the rows. */
  hints: ReadonlyMap<string, string | null>
  choices: ImportChoices
  /**
   * Gets only the fields that change, such as an occasion alone, so whoever takes them has to keep
   * the other choices. Going back to ideas also sends an empty storage location, because its field
   * is hidden then.
   */
  onChoose: (chosen: Partial<ImportChoices>) => void
  /** `individual`, `stash` or the id of a person, who also gets what is still to be added. */
  sameRoomId: string
  onSameRoom: (id: string) => void
  isImporting: boolean
  onImport: () => void
}

/** What was found, to be looked through and put right before it is saved. */
export function ImportQueuePanel(props: ImportQueuePanelProps) {
  const { importQueue, timesAdded, people, hints, choices, onChoose, isImporting } = props
  const { queue } = importQueue
  // Feeds the line at the top, the label of the import button and whether that button can be
  // pressed, so all three follow isToImport. At 0 there is nothing to import and the button is
  // off.
  const selected = queue.filter(isToImport).length
  // A row without a likely repeat may stand in the map with null, so its size would count too
  // many: null, a hint and null make 1.
  const duplicates = [...hints.values()].filter(Boolean).length
  const isBought = choices.importStage === 'bought'
  const nobody = nobodyFor(isBought)

  const section = useRef<HTMLElement>(null)
  // Depends on the counter and not on the rows, or typing in a field would pull the focus away. At
  // 0 nobody has added anything, so the first render leaves the focus where it is.
  useEffect(() => {
    if (timesAdded > 0 && section.current) headingOf(section.current)?.focus()
  }, [timesAdded])

  // Going back to individual only records that and leaves the rows as they are. For the stash the
  // rows get null, which is how they say nobody; what remains is the id of a person.
  function chooseForAll(id: string) {
    props.onSameRoom(id)
    if (id !== 'individual') importQueue.changeAll(() => ({ roomId: id === 'stash' ? null : id }))
  }

  return (
    <Section
      ref={section}
      title="Import queue"
      className="import-queue"
      controls={
        <Button
          variant="ghost"
          disabled={isImporting}
          onClick={() => importQueue.changeAll(() => ({ selected: true }))}
        >
          Select all
        </Button>
      }
    >
      <p className="text-small text-muted-foreground">
        {queue.length} found · {selected} selected
        {duplicates > 0 && ` · ${countOf(duplicates, 'possible duplicate')}`}
      </p>
      <div className="import-choices">
        <FormField label="Occasion">
          <Select
            value={choices.occasion}
            disabled={isImporting}
            onChange={({ target }) =>
              onChoose({ occasion: target.value === 'birthday' ? 'birthday' : 'christmas' })
            }
          >
            <option value="christmas">Christmas</option>
            <option value="birthday">Birthday</option>
          </Select>
        </FormField>
        <FormField label="Import as">
          <Select
            value={choices.importStage}
            disabled={isImporting}
            onChange={({ target }) =>
              onChoose(
                target.value === 'bought'
                  ? { importStage: 'bought' }
                  : { importStage: 'idea', storageLocation: '' },
              )
            }
          >
            <option value="idea">Ideas to buy</option>
            <option value="bought">Already bought</option>
          </Select>
        </FormField>
        <FormField label="Same person for all">
          <Select
            value={props.sameRoomId}
            disabled={isImporting}
            onChange={({ target }) => chooseForAll(target.value)}
          >
            <option value="individual">Choose individually</option>
            <option value="stash">{nobody}</option>
            <PersonOptions people={people} />
          </Select>
        </FormField>
      </div>
      {isBought ? (
        <FormField
          label={
            <>
              Where are you putting these? <span className="font-normal text-muted-foreground">Optional</span>
            </>
          }
        >
          <Input
            placeholder="e.g. wardrobe, loft box, spare room"
            disabled={isImporting}
            value={choices.storageLocation}
            onChange={({ target }) => onChoose({ storageLocation: target.value })}
          />
        </FormField>
      ) : (
        <p className="text-support text-muted-foreground">
          Unassigned ideas go to Gift Inbox. Unassigned bought gifts go to Gift Stash.
        </p>
      )}
      <ul>
        {queue.map((row) => (
          <ImportRow
            key={row.id}
            row={row}
            hint={hints.get(row.id)}
            disabled={isImporting}
            onChange={(values) => {
              importQueue.changeRow(row.id, () => values)
              // Asks whether the field is there, not whether it has a value, because null for
              // nobody is a choice, too. Without this step the list above would go on naming one
              // person for all while a row differs. A changed name or price leaves it alone.
              if ('roomId' in values) props.onSameRoom('individual')
            }}
            onRemove={() => importQueue.remove(row.id)}
          >
            <option value="">{nobodyFor(comesInBought(row, choices))}</option>
            <PersonOptions people={people} />
          </ImportRow>
        ))}
      </ul>
      {duplicates > 0 && (
        <p className="text-support text-muted-foreground">
          Duplicate checks are advisory. Selected gifts will still import if you intentionally want both.
        </p>
      )}
      <Button size="lg" busy={isImporting && 'Importing…'} disabled={selected === 0} onClick={props.onImport}>
        Import selected gifts · {selected}
      </Button>
    </Section>
  )
}

/**
 * Called with the choice for all and again for each row, since a row whose list says bought goes
 * to the stash even while the others come in as ideas.
 */
const nobodyFor = (isBought: boolean) =>
  isBought ? 'Gift Stash / decide later' : 'Gift Inbox / decide later'
