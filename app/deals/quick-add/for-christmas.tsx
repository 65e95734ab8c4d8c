/*
 * Lets somebody pick a person from their Christmas list and saves the quick-add record as a gift
 * idea for that person. The planning space loads first, because its household id is what the
 * people are read with and the gift is saved with. The chosen person and the saving flag belong to
 * the parent, which passes them in with their setters. A successful save closes the sheet, and a
 * failed one leaves it open with the choice intact.
 */
import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import type { QuickAddRecord } from '~/app/discovery/quick-add/quick-add-record'
import { useHoldSheet } from '~/app/planning/forms/hold-sheet'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { roomsQueryOptions } from '~/app/planning/people/read-people'
import { activeYearOf } from '~/app/planning/planning-view'
import { PeopleChips } from '~/app/planning/recipients/gift-recipient-picker'
import type { ItemValues } from '~/app/planning/records'
import { useGiftSaving } from '~/app/planning/saving/use-gift-saving'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { SheetFooter } from '~/app/ui/overlays/sheet'

/**
 * What both lists of the quick-add sheet need. The saving flag comes from outside so that the
 * parent can lock its own controls during a save.
 */
export interface ListProps {
  record: QuickAddRecord
  isSaving: boolean
  setSaving: (isSaving: boolean) => void
  onClose: () => void
}

interface ForChristmasProps extends ListProps {
  personId: string | null
  onChoose: (personId: string) => void
}

/** Makes it an idea for one of the people on the Christmas list. */
export function ForChristmas(props: ForChristmasProps) {
  const { record, personId, onChoose, isSaving, setSaving, onClose } = props
  const space = useQuery(planningSpaceQuery)
  const householdId = space.data?.household.id
  const rooms = useQuery(roomsQueryOptions(householdId))
  // Stays undefined until the rooms are there, which People tells apart from an empty list.
  const people = rooms.data?.filter(({ archived }) => !archived)
  const gifts = useGiftSaving(householdId)
  // Looked up among the people on offer, so an id that is archived or no longer in the list gives
  // no person, and the button stays disabled.
  const person = people?.find(({ id }) => id === personId)
  useHoldSheet(isSaving)

  async function save() {
    if (!person) return
    setSaving(true)
    const values = ideaFrom(record, activeYearOf(space.data))
    const done = `Added to ${person.name}'s Christmas gifts`
    const words = { failed: "Couldn't save this item", advice: 'Please try again.' }
    const result = await gifts.add(values, [person.id], done, words)
    setSaving(false)
    // The flag is cleared first in either case, so after a failure the button can be pressed
    // again.
    if (result.ok) onClose()
  }

  return (
    <>
      <People
        people={people}
        hasFailed={space.isLoadingError || rooms.isLoadingError}
        chosen={personId}
        disabled={isSaving}
        onChoose={onChoose}
        onLeave={onClose}
      />
      <SheetFooter>
        <Button size="lg" className="grow" disabled={!person} busy={isSaving && 'Saving…'} onClick={save}>
          Add to Christmas gifts
        </Button>
      </SheetFooter>
    </>
  )
}

/**
 * An idea has a price but no actual_price, as nothing has been paid yet. An empty image becomes
 * null and an empty list, never a list with an empty string in it. The one year given fills both
 * occasion_year and gift_year.
 */
const ideaFrom = (record: QuickAddRecord, year: number): ItemValues => ({
  name: record.name,
  price: record.price,
  status: 'inspiration',
  retailer_name: record.retailer,
  retailer_url: record.affiliateUrl,
  source_url: record.affiliateUrl,
  image: record.image || null,
  images: record.image ? [record.image] : [],
  notes: record.notes,
  actual_price: null,
  occasion: 'christmas',
  occasion_year: year,
  gift_year: year,
  is_stash: false,
  is_extra_expense: false,
})

interface PeopleProps {
  /** Left out until they are known. */
  people?: { id: string; name: string }[]
  hasFailed: boolean
  chosen: string | null
  disabled: boolean
  onChoose: (personId: string) => void
  onLeave: () => void
}

function People({ people, hasFailed, chosen, disabled, onChoose, onLeave }: PeopleProps) {
  // This check has to come before the next one: after a failed load people is undefined too, and
  // the loading text would stay for good.
  if (hasFailed) return <FieldError>Couldn't load your Christmas people. Close and try again.</FieldError>
  if (!people) return <p role="status">Loading people…</p>
  if (people.length === 0) {
    return (
      <div>
        <p>Add a Christmas person first.</p>
        <Link to="/christmas" className="text-link" onClick={onLeave}>
          Go to Christmas
        </Link>
      </div>
    )
  }
  // PeopleChips takes a list of chosen ids, but only one person can be chosen here, so the id is
  // wrapped in a list of one or none. Picking somebody else replaces the choice.
  return (
    <div>
      <h3 className="mb-2 text-small font-bold">Who is it for?</h3>
      <fieldset aria-label="Christmas people">
        <PeopleChips
          people={people}
          chosen={chosen ? [chosen] : []}
          disabled={disabled}
          onToggle={onChoose}
        />
      </fieldset>
    </div>
  )
}
