import { useState } from 'react'
import { openedLater } from '~/app/ui/overlays/opened-later'
import type { ItemFormMode } from '../gift-form/item-form-payload'
import type { NewItemDefaults } from '../gift-form/item-form-values'
import { buildProgressFlagPatch } from '../gifts/purchase'
import type { Item } from '../records'
import { useGiftSaving } from '../saving/use-gift-saving'
import type { PlanningView } from '../use-planning'
import type { GiftSheetsPage, OpenGiftSheet } from './gift-sheets'
import { giftWords } from './gift-words'

const GiftSheets = openedLater(async () => (await import('./gift-sheets')).GiftSheets)

/**
 * Everything a page can do with its gifts: the sheets to add, edit and buy one and to choose what else to do, and
 * how all of that is saved. The page says which gifts it shows, and names only what differs from other pages.
 *
 *     function GiftsFor({ person, planning }: Props) {
 *       const sheets = useGiftSheets(planning)
 *       return (
 *         <>
 *           <Button onClick={() => sheets.add('gift', { defaultRoomId: person.id })}>Add a gift</Button>
 *           {gifts.map((gift) => <GiftCard key={gift.id} item={gift} {...sheets.cardActions} />)}
 *           {sheets.shown}
 *         </>
 *       )
 *     }
 */
export function useGiftSheets(planning: PlanningView, page: GiftSheetsPage = {}) {
  const [sheet, setSheet] = useState<OpenGiftSheet | null>(null)
  const saving = useGiftSaving(planning.householdId)
  const edit = ({ id }: Item) => setSheet({ kind: 'edit', giftId: id })
  const buy = ({ id }: Item) => setSheet({ kind: 'buy', giftId: id })
  const act = ({ id }: Item) => setSheet({ kind: 'actions', giftId: id })
  return {
    add: (mode: ItemFormMode, defaults: NewItemDefaults = {}) => setSheet({ kind: 'add', mode, defaults }),
    edit,
    buy,
    act,
    /** For a `GiftCard`, which has a button for each that it is given. */
    cardActions: {
      onMarkBought: buy,
      onActions: act,
      onToggleProgress: (gift: Item, step: 'delivered' | 'wrapped') =>
        saving.change(
          gift,
          (now) => buildProgressFlagPatch(now, step, !gift[step]),
          page.words?.[step] ?? giftWords.gift[step],
          { failed: page.words?.failed },
        ),
    },
    /** Has its place anywhere on the page. */
    shown: (
      <GiftSheets
        open={!!sheet}
        planning={planning}
        page={page}
        saving={saving}
        sheet={sheet}
        onSheet={setSheet}
        onClose={() => setSheet(null)}
      />
    ),
  }
}
