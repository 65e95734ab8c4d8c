/*
 * Shows a sheet that saves one product or voucher either for a Christmas person or to the user's
 * wishlist. The sheet is open while the caller passes an item, and closing it is up to the
 * caller's onClose. QuickAdd holds the chosen list, the person and the saving flag, and hands them
 * to the form of the chosen list, which does the saving.
 */
import { Gift, Tag } from 'lucide-react'
import { useState } from 'react'
import type { QuickAddRecord } from '~/app/discovery/quick-add/quick-add-record'
import { useWhileOpen } from '~/app/planning/forms/opened'
import { SavingSheet } from '~/app/planning/forms/saving-sheet'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { StatusSwitch } from '~/app/ui/choices/status-switch'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { ForChristmas } from './for-christmas'
import { ForWishlist } from './for-wishlist'

interface QuickAddSheetProps {
  /** What to save; the sheet is open as long as there is something. */
  item: QuickAddRecord | null
  onClose: () => void
}

/** Saves a product or an offer as somebody's Christmas gift or as a wish, without leaving the page. */
export function QuickAddSheet({ item, onClose }: QuickAddSheetProps) {
  // The sheet opens and closes by item itself, while its contents come from shown. They are keyed
  // by the affiliate link, so an item with another link starts afresh, with no person chosen.
  const shown = useWhileOpen(!!item, item)
  return (
    <SavingSheet open={!!item} onOpenChange={onClose}>
      {shown && <QuickAdd key={shown.affiliateUrl} record={shown} onClose={onClose} />}
    </SavingSheet>
  )
}

/**
 * Declared as constant so that the values keep their exact types for chooseList. That makes the
 * list read-only, hence the copy passed to the switch.
 */
const LISTS = [
  { value: 'christmas', label: 'Christmas person' },
  { value: 'wishlist', label: 'My Wishlist' },
] as const

function QuickAdd({ record, onClose }: { record: QuickAddRecord; onClose: () => void }) {
  const [list, chooseList] = useState<'christmas' | 'wishlist'>('christmas')
  // Kept here and not in ForChristmas, which unmounts when the other list is shown: switching to
  // the wishlist and back keeps the person.
  const [personId, choosePerson] = useState<string | null>(null)
  // Shared with the switch, so nobody can change lists and unmount a form in the middle of its
  // save.
  const [isSaving, setSaving] = useState(false)
  const saving = { record, isSaving, setSaving, onClose }
  return (
    <>
      <SheetHeader>
        <SheetTitle>Quick add</SheetTitle>
        <SheetDescription>
          Save {record.kind === 'voucher' ? 'this voucher' : 'this gift'} without leaving this page.
        </SheetDescription>
      </SheetHeader>
      <Summary record={record} />
      <StatusSwitch
        aria-label="Choose a list"
        disabled={isSaving}
        statuses={[...LISTS]}
        current={list}
        onChange={chooseList}
      />
      {list === 'christmas' ? (
        <ForChristmas personId={personId} onChoose={choosePerson} {...saving} />
      ) : (
        <ForWishlist {...saving} />
      )}
    </>
  )
}

const Summary = ({ record }: { record: QuickAddRecord }) => (
  <div className="flex items-center gap-4">
    <GiftPhoto image={record.image || null} className="size-16 shrink-0">
      {record.kind === 'voucher' ? <Tag aria-hidden /> : <Gift aria-hidden />}
    </GiftPhoto>
    <div className="min-w-0">
      <p className="text-gift font-bold">{record.name}</p>
      <p className="text-support text-muted-foreground">{record.retailer}</p>
      {record.kind === 'voucher' && (
        <p className="text-support text-muted-foreground">
          Saved as an offer reminder, not a priced product.
        </p>
      )}
    </div>
  </div>
)
