/*
 * Offers what can be done with one gift in a sheet, and leads on to a second sheet for moving it
 * to another plan. The page owns the gift the first sheet is about, while the gift being moved is
 * kept here, because the page lets go of its own when the first sheet closes. Most choices go
 * straight to the page's handlers; deleting asks for confirmation first.
 */
import { Link } from '@tanstack/react-router'
import {
  ArrowLeftRight,
  CalendarHeart,
  Gift,
  Hammer,
  Lightbulb,
  Pencil,
  ShoppingCart,
  Trash2,
} from 'lucide-react'
import { type ComponentProps, useState } from 'react'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { GiftSheet } from '../forms/saving-sheet'
import { isHandmadeItem } from '../gifts/gift-type'
import { MoveGiftPlanSheet } from '../moving/move-gift-plan-sheet'
import type { Item } from '../records'
import './item-actions-sheet.css'

interface ActionsProps {
  /** The page clears its gift, which closes the sheet, and then does what was asked. */
  onEdit: (item: Item) => void
  /** Changes who the gift is for, where the page can. */
  onMove?: (item: Item) => void
  /**
   * Bought isn't among the choices: here a gift can only be set to an idea or to something to get.
   */
  onStatus: (item: Item, status: 'inspiration' | 'need_to_get') => void
  onDelete: (item: Item) => void
}

interface ItemActionsSheetProps extends ActionsProps {
  /** The gift to act on; the sheet is open as long as there is one. */
  item: Item | null
  /**
   * Called with false when the plan move starts too, not just when somebody closes the sheet. The
   * page has to clear item then, or this sheet stays open under the next one.
   */
  onOpenChange: (open: boolean) => void
}

export function ItemActionsSheet({ item, onOpenChange, ...actions }: ItemActionsSheetProps) {
  // The gift for the second sheet, which stands outside GiftSheet so that it outlives the closing
  // of the first. Null while no move is going on.
  const [moving, setMoving] = useState<Item | null>(null)
  return (
    <>
      <GiftSheet item={item} onOpenChange={onOpenChange}>
        {(gift) => (
          <>
            <SheetHeader>
              <SheetTitle>{gift.name}</SheetTitle>
              <SheetDescription>Choose what to do with this gift.</SheetDescription>
            </SheetHeader>
            <Actions
              item={gift}
              {...actions}
              onMovePlan={() => {
                // Keeps the gift before the page is told to close, since item becomes null after
                // that.
                setMoving(gift)
                onOpenChange(false)
              }}
            />
          </>
        )}
      </GiftSheet>
      <MoveGiftPlanSheet item={moving} onOpenChange={() => setMoving(null)} />
    </>
  )
}

/**
 * What the page can do, plus the plan move, which ItemActionsSheet handles itself.
 */
interface ActionListProps extends ActionsProps {
  item: Item
  onMovePlan: () => void
}

/**
 * The status a gift already has is not offered: an idea gets just the move to buying or making, a
 * bought gift gets both moves. Stash gifts and extra expenses can't change plan, and changing the
 * person shows only where the page passes onMove.
 */
function Actions({ item, onEdit, onMove, onStatus, onDelete, onMovePlan }: ActionListProps) {
  // Changes the icon and the words of one button; the status it sets is need_to_get either way.
  const isHandmade = isHandmadeItem(item)
  return (
    <div className="gift-action-list">
      <Link to="/gift/$itemId" params={{ itemId: item.id }}>
        <Gift />
        Open gift
      </Link>
      <Action onClick={() => onEdit(item)}>
        <Pencil />
        Edit details
      </Action>
      {item.status !== 'inspiration' && (
        <Action onClick={() => onStatus(item, 'inspiration')}>
          <Lightbulb />
          Move to Ideas
        </Action>
      )}
      {item.status !== 'need_to_get' && (
        <Action onClick={() => onStatus(item, 'need_to_get')}>
          {isHandmade ? <Hammer /> : <ShoppingCart />}
          {isHandmade ? 'Move to To Make' : 'Move to To Buy'}
        </Action>
      )}
      {!item.is_stash && !item.is_extra_expense && (
        <Action onClick={onMovePlan}>
          <CalendarHeart />
          Move to another plan
        </Action>
      )}
      {onMove && (
        <Action onClick={() => onMove(item)}>
          <ArrowLeftRight />
          Change person
        </Action>
      )}
      <ConfirmDestructiveAction
        trigger={
          <Action className="text-destructive">
            <Trash2 />
            Delete
          </Action>
        }
        title="Delete this gift?"
        description={`“${item.name}” will be permanently removed from your planning. This cannot be undone.`}
        confirmLabel="Delete gift"
        onConfirm={() => onDelete(item)}
      />
    </div>
  )
}

/**
 * Passes all its props on, so what ConfirmDestructiveAction adds to its trigger can reach the real
 * button. The type keeps a click from submitting a form around it.
 */
const Action = (props: ComponentProps<'button'>) => <button type="button" {...props} />
