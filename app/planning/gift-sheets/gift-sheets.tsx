/*
 * Renders the form, actions, purchase and recipient sheets for a page, and turns what each one
 * confirms into a save. Which sheet is open lives with the caller as a single value: `onSheet`
 * swaps it and `onClose` clears it. Sheets carry only a gift's id, so the gift is looked up in the
 * current lists on each render. Form, purchase and recipient changes are saved with `inForm`,
 * while a move or a deletion closes its sheet first and then saves.
 */
import { toast } from '~/app/ui/notices/toast'
import { MarkBoughtSheet } from '../buying/mark-bought-sheet'
import { useOpened, useWhileOpen } from '../forms/opened'
import { ItemActionsSheet } from '../gift-card/item-actions-sheet'
import { type ItemFormMode, type ItemFormPayload, itemFormMode } from '../gift-form/item-form-payload'
import { ItemFormSheet } from '../gift-form/item-form-sheet'
import type { NewItemDefaults } from '../gift-form/item-form-values'
import { isHandmadeItem } from '../gifts/gift-type'
import { buildMarkBoughtPatch } from '../gifts/purchase'
import { stashItemValues } from '../gifts/stash-gift'
import { birthdayObstacle } from '../people/birthday'
import { hasRecipientSelectionChanged } from '../people/recipient-selection'
import { planOfNewPerson } from '../plans/occasion-fields'
import { ChooseRecipientsSheet } from '../recipients/choose-recipients-sheet'
import { getRecipientSelectionMode } from '../recipients/toggle-recipient'
import type { Item, ItemStatus, ItemValues, Room } from '../records'
import { changeGift } from '../saving/change-gift'
import type { SaveResult } from '../saving/save-result'
import type { GiftSaving } from '../saving/use-gift-saving'
import type { Done } from '../saving/use-saving'
import type { PlanningView } from '../use-planning'
import { type GiftWords, giftWords, type Word } from './gift-words'

/** How a page with gifts differs from the others. */
export interface GiftSheetsPage {
  /** The gifts it shows, where they aren't all on the planning lists. */
  gifts?: readonly Item[]
  /**
   * These win over the standard words of every kind of gift, so a word set here is also used for a
   * stash gift or an expense on that page.
   */
  words?: Partial<GiftWords>
  /** Offers to give a gift to somebody else. */
  canChangePeople?: boolean
  /** A gift went back to the ideas, or to what is still to buy. */
  onMoved?: (status: ItemStatus) => void
  /**
   * Called with the gift as it was saved, and only after the save succeeded.
   */
  onAdded?: (gift: Item) => void
}

/**
 * Adding has no gift yet, so it carries the kind and the defaults of the new one. The other kinds
 * name an existing gift by its id.
 */
export type OpenGiftSheet =
  | { kind: 'add'; mode: ItemFormMode; defaults: NewItemDefaults }
  | { kind: 'edit' | 'buy' | 'actions' | 'people'; giftId: string }

interface GiftSheetsProps {
  /** Whether one of them is. */
  open: boolean
  planning: PlanningView
  page: GiftSheetsPage
  saving: GiftSaving
  /**
   * Null while no sheet is open. Being one value, it can't ask for two sheets at once.
   */
  sheet: OpenGiftSheet | null
  /**
   * Also leads from one sheet to the next: choosing to edit in the actions sheet replaces
   * `actions` with `edit` for the same id.
   */
  onSheet: (sheet: OpenGiftSheet) => void
  onClose: () => void
}

export function GiftSheets({ planning, page, saving, sheet, onSheet, onClose: close }: GiftSheetsProps) {
  const { householdId, activeRooms, activeYear, allItems } = planning
  const openId = sheet && 'giftId' in sheet ? sheet.giftId : null
  // Looks among the page's own gifts where it names them, since a gift missing from the planning
  // lists would not be found in `allItems`.
  const opened = useOpened(
    openId,
    (page.gifts ?? allItems).find(({ id }) => id === openId),
  )
  // Gives the opened gift to the one sheet whose kind matches and null to the rest, which is how
  // the sheets below know whether they have a gift to show.
  const giftOf = (kind: OpenGiftSheet['kind']) => (sheet?.kind === kind ? opened : null)
  const adding = sheet?.kind === 'add' ? sheet : null
  // The fallbacks serve the renders where there is nothing to add: the form still needs a mode and
  // an object to spread.
  const { mode = 'gift', defaults = {} } = useWhileOpen(!!adding, adding) ?? {}
  const edited = giftOf('edit')
  const handedOn = giftOf('people')
  const shownToHandOn = useWhileOpen(!!handedOn, handedOn)
  const peopleMode = getRecipientSelectionMode(shownToHandOn?.occasion)
  /** Somebody archived is offered where the gift is theirs already. */
  const peopleFor = (roomIds: readonly string[] = []) =>
    planning.rooms.filter(({ id, archived }) => !archived || roomIds.includes(id))

  // Later entries win: the words for the kind of gift come first, then those of the page on top.
  const wordsFor = (mode: ItemFormMode) => ({ ...giftWords[mode], ...page.words })
  const tell = (word: Word): Done<Item> =>
    typeof word === 'string' ? word : (gift) => toast.success(word(gift))

  // The result goes back to the form whether or not the save worked; only a success is reported to
  // the page.
  async function add({ values, roomIds }: ItemFormPayload) {
    const { added } = wordsFor(mode)
    const { defaultRoomId } = defaults
    // A gift added from a person's page goes to that person when nobody was picked: no rooms and a
    // default of `a` give `['a']`. A stash gift or an expense keeps its empty list, because having
    // no person is normal there.
    const people = mode === 'gift' && defaultRoomId && roomIds.length === 0 ? [defaultRoomId] : roomIds
    const result = await saving.add(valuesFor(mode, values), people, tell(added), { inForm: true })
    if (result.ok) page.onAdded?.(result.saved)
    return result
  }

  function edit(gift: Item, { values, roomIds }: ItemFormPayload) {
    // Taken from the gift itself, not from the `mode` above, which describes a gift being added.
    const mode = itemFormMode(gift)
    const { edited } = wordsFor(mode)
    // Only an ordinary gift hands its chosen people on. For the other kinds null is passed, which
    // is kept distinct from an empty list of people.
    const people = mode === 'gift' ? roomIds : null
    return saving.change(gift, valuesFor(mode, values), tell(edited), { people, inForm: true })
  }

  async function moveTo(status: ItemStatus, gift: Item) {
    // Closes before the save is awaited, so the outcome is told by the `moved` or `failed` words
    // and not in the sheet.
    close()
    const mode = itemFormMode(gift)
    const { moved, failed } = wordsFor(mode)
    // A function, so the tags come from the gift that `saving.change` passes in and not from the
    // one the sheet was showing. For a stash gift those tags also go into the stash values.
    const change = ({ tags }: Item) => valuesFor(mode, { status, tags })
    const result = await saving.change(gift, change, tell(moved), { failed })
    if (result.ok) page.onMoved?.(status)
  }

  function remove(gift: Item) {
    close()
    const { deleted, failed } = wordsFor(itemFormMode(gift))
    void saving.remove(gift, deleted, { failed })
  }

  async function handOn(people: string[], gift: Item): Promise<SaveResult<Item>> {
    const person = activeRooms.find(({ id }) => id === people[0])
    // Tested before anything is written. The obstacle's text becomes the message of a failed
    // result, so `changePeople` isn't called at all.
    const obstacle = gift.occasion === 'birthday' && person && birthdayObstacle(person)
    if (obstacle) return { ok: false, why: 'failed', message: obstacle }
    // Goes through `saving.write` with a function of its own, because the saved people have to be
    // compared with the chosen ones before this counts as done.
    const change = () => changePeople(gift, people, activeRooms)
    return saving.write(change, 'Person changed', { about: gift.id, inForm: true })
  }

  return (
    <>
      <ItemFormSheet
        {...defaults}
        open={!!adding || !!edited}
        onOpenChange={close}
        mode={mode}
        item={edited}
        rooms={peopleFor(edited?.room_ids ?? [defaults.defaultRoomId ?? ''])}
        activeYear={activeYear}
        householdId={householdId}
        onSubmit={(payload, gift) => (gift ? edit(gift, payload) : add(payload))}
      />
      <ItemActionsSheet
        item={giftOf('actions')}
        onOpenChange={close}
        onEdit={({ id }) => onSheet({ kind: 'edit', giftId: id })}
        onMove={page.canChangePeople ? ({ id }) => onSheet({ kind: 'people', giftId: id }) : undefined}
        onStatus={(gift, status) => void moveTo(status, gift)}
        onDelete={remove}
      />
      <MarkBoughtSheet
        item={giftOf('buy')}
        onOpenChange={close}
        onConfirm={(amount, options, gift) =>
          saving.change(
            gift,
            (now) => buildMarkBoughtPatch(now, amount, options),
            isHandmadeItem(gift) ? 'Marked as made' : 'Marked as bought',
            { inForm: true },
          )
        }
      />
      <ChooseRecipientsSheet
        item={handedOn}
        rooms={peopleFor(shownToHandOn?.room_ids)}
        title="Change person"
        description={`Choose who this gift is for.${
          peopleMode === 'multiple' ? ' Select more than one person for a joint gift.' : ''
        }`}
        selectionMode={peopleMode}
        confirmLabel="Save change"
        successMessage="Person changed!"
        onOpenChange={close}
        onConfirm={handOn}
      />
    </>
  )
}

/** A gift that nobody was chosen for lies in the stash or, until it is bought, in the inbox. */
const valuesFor = <Values extends ItemValues>(mode: ItemFormMode, values: Values) =>
  mode === 'stash' ? { ...values, ...stashItemValues(values.tags, values.status ?? 'bought') } : values

async function changePeople(gift: Item, people: string[], rooms: readonly Room[]) {
  const saved = await changeGift(gift, planOfNewPerson(gift, people, rooms), people)
  // The save may return without an error and still hold other people than were asked for. Throwing
  // here keeps that from being reported as "Person changed".
  if (hasRecipientSelectionChanged(saved.room_ids, people)) {
    throw new Error('Could not confirm the change. Check the gift list before retrying.')
  }
  return saved
}
