/*
 * Draws one person as a tag that links to their gift list, with a fold-out for budget and ideas
 * below the link. The gift counts are reduced to a single status line, chosen by what still needs
 * doing, and bought gifts are named beside it. The costlier budget summary is worked out in a
 * separate component, which is mounted only after the fold-out has been toggled. Both parts count
 * from the same `items`, so they agree with each other.
 */
import { Link } from '@tanstack/react-router'
import { ArrowRight, ChevronDown } from 'lucide-react'
import { memo, useId, useState } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { countOf } from '~/app/core/text/count-of'
import { summariseRecipientBudget } from '~/app/planning/budgets/budget-summary'
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import { tellApart } from '~/app/planning/people/person'
import type { Item, Room } from '~/app/planning/records'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import { PersonTag } from '~/app/ui/shapes/person-tag'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import { countGifts } from '../gift-list/gift-counts'
import { GIFT_GLYPHS } from '../gift-list/gift-glyphs'
import './christmas-person-tile.css'

interface ChristmasPersonTileProps {
  room: Room
  /**
   * Undefined when the person has no gifts on record. The component defaults it to a new empty
   * array, but `memo` compares the props as passed, so undefined still equals undefined and the
   * tile isn't drawn again for it.
   */
  items?: Item[]
}

/** Of many people, only those are drawn again whose gifts changed. */
export const ChristmasPersonTile = memo(function PersonTile({ room, items = [] }: ChristmasPersonTileProps) {
  // Ties the link to the status text through `aria-describedby`. The link has no content of its
  // own, so its name and description both come from attributes. `useId` keeps the id distinct for
  // each tile on the page.
  const statusId = useId()
  const counts = countGifts(items)
  // Goes from false to true and never back. The toggle event also fires on closing, so the budget
  // part stays mounted once made, and opening it again costs no new mount.
  const [wasOpened, setOpened] = useState(false)
  const status = statusOf(counts)
  return (
    <PersonTag>
      <div className="person-tile">
        <Link
          to="/person/$roomId"
          params={{ roomId: room.id }}
          aria-label={tellApart(room, `Open ${room.name}'s Christmas gift list`)}
          aria-describedby={statusId}
        />
        <PersonAvatar room={room} />
        <span className="person-tile-name font-display text-tile">{room.name}</span>
        {room.is_kept_secret && <span className="person-tile-bought col-span-full">Kept secret</span>}
        <span id={statusId} className="contents">
          <span className="person-tile-status">
            {status.glyph && <GiftGlyph {...status.glyph} />}
            {status.text}
          </span>
          {counts.bought > 0 && <span className="person-tile-bought">{counts.bought} bought</span>}
        </span>
        <ArrowRight className="person-tile-arrow" />
      </div>
      <details className="person-tile-details" onToggle={() => setOpened(true)}>
        <summary>
          <span>
            Budget & ideas<span className="sr-only"> for {room.name}</span>
          </span>
          <ChevronDown className="size-4" />
        </summary>
        {wasOpened && <BudgetAndIdeas room={room} items={items} />}
      </details>
    </PersonTag>
  )
})

/** Made when it is first opened: with many people, it is more than all that shows of them. */
function BudgetAndIdeas({ room, items }: { room: Room; items: Item[] }) {
  const { ideas, bought } = countGifts(items)
  // Takes the room's id along with its budget and gifts. Below, `hasBudget` rather than the amount
  // decides between a figure and "Not set".
  const summary = summariseRecipientBudget(items, room.budget, room.id)
  // Planned and over-budget rows appear only above zero. The ribbon needs at least one item, which
  // keeps its `max` at 1 or more. That maximum is the whole list, whatever state each item is in:
  // 1 bought in a list of 4 reads "1 of 4 bought".
  return (
    <>
      <dl>
        <dt>Ideas saved</dt>
        <dd>{ideas}</dd>
        <dt>Spent</dt>
        <dd>{formatMoney(summary.netSpent)}</dd>
        {summary.planned > 0 && (
          <>
            <dt>Planned</dt>
            <dd>{formatMoney(summary.planned)}</dd>
          </>
        )}
        <dt>Budget</dt>
        <dd>{summary.hasBudget ? formatMoney(summary.budget) : 'Not set'}</dd>
        {summary.overBudget > 0 && (
          <>
            <dt>Over budget</dt>
            <dd data-over>{formatMoney(summary.overBudget)}</dd>
          </>
        )}
      </dl>
      {items.length > 0 && (
        <>
          <Ribbon label={`Gifts bought for ${room.name}`} value={bought} max={items.length} />
          <p>
            {bought} of {items.length} bought
          </p>
        </>
      )}
    </>
  )
}

/**
 * Picks one status, and the order of the checks is the rule: gifts to buy come before ideas, ideas
 * before bought, bought before returned. With 2 to buy and 5 ideas the text is "2 gifts to buy",
 * and the ideas show only in the fold-out.
 */
function statusOf({ ideas, toBuy, bought, returned }: ReturnType<typeof countGifts>) {
  if (toBuy > 0)
    return {
      glyph: GIFT_GLYPHS.need_to_get,
      text: `${toBuy} ${toBuy === 1 ? 'gift' : 'gifts'} to buy`,
    } as const
  if (ideas > 0)
    return {
      glyph: GIFT_GLYPHS.inspiration,
      text: `${ideas} ${ideas === 1 ? 'idea' : 'ideas'} to decide`,
    } as const
  // Reached only when nothing is left to buy or decide, which is what lets it say "All".
  if (bought > 0) return { glyph: GIFT_GLYPHS.bought, text: 'All gifts bought' } as const
  // A null glyph makes the tile draw text alone. Returned gifts are mentioned here only, when
  // nothing is open or bought.
  return { glyph: null, text: returned > 0 ? `${countOf(returned, 'gift')} returned` : 'No gifts added yet' }
}
