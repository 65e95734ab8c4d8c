import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { Gift, Tag } from 'lucide-react'
import { useState } from 'react'
import type { QuickAddRecord } from '~/app/discovery/quick-add/quick-add-record'
import { SavingSheet, useHoldSheet, useWhileOpen } from '~/app/planning/forms/saving-sheet'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { roomsQueryOptions } from '~/app/planning/people/read-people'
import { activeYearOf } from '~/app/planning/planning-view'
import { PeopleChips } from '~/app/planning/recipients/gift-recipient-picker'
import type { ItemValues } from '~/app/planning/records'
import { useGiftSaving } from '~/app/planning/saving/use-gift-saving'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { SheetDescription, SheetFooter, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'

interface QuickAddSheetProps {
  /** What to save; the sheet is open as long as there is something. */
  item: QuickAddRecord | null
  onClose: () => void
}

/** Saves a product or an offer as somebody's Christmas gift, without leaving the page. */
export function QuickAddSheet({ item, onClose }: QuickAddSheetProps) {
  const shown = useWhileOpen(!!item, item)
  return (
    <SavingSheet open={!!item} onOpenChange={onClose}>
      {shown && <QuickAdd key={shown.affiliateUrl} record={shown} onClose={onClose} />}
    </SavingSheet>
  )
}

function QuickAdd({ record, onClose }: { record: QuickAddRecord; onClose: () => void }) {
  const space = useQuery(planningSpaceQuery)
  const householdId = space.data?.household.id
  const rooms = useQuery(roomsQueryOptions(householdId))
  const people = rooms.data?.filter(({ archived }) => !archived)
  const gifts = useGiftSaving(householdId)
  const [personId, choosePerson] = useState<string | null>(null)
  const [isSaving, setSaving] = useState(false)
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
    if (result.ok) onClose()
  }

  return (
    <>
      <SheetHeader>
        <SheetTitle>Quick add</SheetTitle>
        <SheetDescription>
          Save {record.kind === 'voucher' ? 'this voucher' : 'this gift'} without leaving this page.
        </SheetDescription>
      </SheetHeader>
      <Summary record={record} />
      <People
        people={people}
        hasFailed={space.isLoadingError || rooms.isLoadingError}
        chosen={personId}
        disabled={isSaving}
        onChoose={choosePerson}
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

const Summary = ({ record }: { record: QuickAddRecord }) => (
  <div className="flex items-center gap-4">
    <GiftPhoto image={record.image || null} className="size-16 shrink-0">
      {record.kind === 'voucher' ? <Tag aria-hidden /> : <Gift aria-hidden />}
    </GiftPhoto>
    <div className="min-w-0">
      <p className="line-clamp-2 text-gift font-bold">{record.name}</p>
      <p className="text-support text-muted-foreground">{record.retailer}</p>
      {record.kind === 'voucher' && (
        <p className="text-support text-muted-foreground">
          Saved as an offer reminder, not a priced product.
        </p>
      )}
    </div>
  </div>
)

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
