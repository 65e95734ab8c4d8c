/*
 * Draws one birthday row as a tag that is a single link to the person's birthday page, with the
 * date, the status badge and the budget line inside it. The row arrives already computed; the
 * badge, its glyph and the budget sentence are derived from it while rendering, and the position
 * does no more than pick the avatar's colour.
 */
import { Link } from '@tanstack/react-router'
import { ChevronRight } from 'lucide-react'
import { memo } from 'react'
import { relativeDayLabel } from '~/app/core/calendar/local-date'
import { describeBudgetStatus } from '~/app/planning/budgets/budget-text'
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import { dayOf } from '~/app/planning/people/birthday'
import { tellApart } from '~/app/planning/people/person'
import { Badge } from '~/app/ui/badge'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import { PersonTag } from '~/app/ui/shapes/person-tag'
import { type BirthdayRow, getBirthdayStatusBadge } from './birthday-rows'
import './birthday-row-card.css'

interface BirthdayRowCardProps {
  row: BirthdayRow
  /** In the list as it is shown: the avatar takes the colour of its tag. */
  position: number
}

/** Somebody's birthday as their tag: all of it leads to its plan. */
export const BirthdayRowCard = memo(function BirthdayRowCard({ row, position }: BirthdayRowCardProps) {
  const { room, occurrence, age } = row
  const badge = getBirthdayStatusBadge(row)
  // The badge's label is the key here, so a label renamed in getBirthdayStatusBadge has to be
  // renamed in glyphs too. PLANNING and NO GIFT map to null and show no glyph.
  const glyph = glyphs[badge.label]
  const budget = describeBudgetStatus(row.totals)
  return (
    <PersonTag>
      <Link to="/birthdays/person/$roomId" params={{ roomId: room.id }} className="birthday-tag">
        <PersonAvatar room={room} data-person-colour={tints[position % tints.length]} />
        <span className="min-w-0">
          <strong className="font-display text-tile">{tellApart(room)}</strong>
          <span>
            {dayOf(occurrence)} · {relativeDayLabel(occurrence.days)}
            {age !== null && ` · Turns ${age}`}
          </span>
        </span>
        <span className="birthday-tag-plan">
          <Badge data-tone={badge.tone}>
            {glyph && <GiftGlyph stage={glyph} />}
            {badge.label}
          </Badge>
          <span>
            {budget.qualifier} <b data-over={budget.over || undefined}>{budget.headline}</b> {budget.detail}
          </span>
          <ChevronRight />
        </span>
      </Link>
    </PersonTag>
  )
})

/**
 * Taken by position modulo the length, so the colours repeat: position 5 gives 5 % 4 = 1, which is
 * sage.
 */
const tints = ['peach', 'sage', 'lilac', 'powder-blue']
const glyphs = {
  'TO BUY': 'to-buy',
  IDEA: 'idea',
  BOUGHT: 'bought',
  WRAPPED: 'wrapped',
  PLANNING: null,
  'NO GIFT': null,
} as const
