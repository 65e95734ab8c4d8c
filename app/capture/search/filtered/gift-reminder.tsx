import { Bell } from 'lucide-react'
import { formatDay } from '~/app/core/calendar/format-date'
import type { Item } from '~/app/planning/records'
import '~/app/planning/gift-card/gift-fact.css'

/** What somebody wanted to be reminded of, and when. */
export const GiftReminder = ({ item }: { item: Item }) => (
  <p className="gift-fact" data-whole>
    <Bell />
    <span>{[formatDay(item.reminder_date), item.reminder_note].filter(Boolean).join(' · ')}</span>
  </p>
)
