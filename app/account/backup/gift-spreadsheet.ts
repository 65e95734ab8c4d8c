import type { BirthdayPartyExpense, ReceivedGift } from '~/app/birthdays/records'
import { localDateString } from '~/app/core/calendar/local-date'
import { getExtraExpenseTypeLabel } from '~/app/planning/expenses/expense-types'
import { formatGoneBack, isRefunded } from '~/app/planning/gifts/return-stage'
import { itemOccasion, itemOccasionYear } from '~/app/planning/plans/item-occasion'
import type { Item } from '~/app/planning/records'
import type { BackupData } from './backup-data'

const columns = [
  'Item',
  'Destination',
  'Extra expense type',
  'Occasion',
  'Occasion year',
  'Status',
  'Gift type',
  'Price',
  'Actual paid',
  'Quantity',
  'Retailer',
  'Hidden / stored',
  'Return by',
  'Reminder',
  'Notes',
  'URL',
] as const

/** One line. What isn't named stays empty. */
type GiftSpreadsheetRow = { [Column in (typeof columns)[number]]?: unknown }

/** Gifts, party costs and received gifts for reading elsewhere. */
export function writeGiftSpreadsheet(data: BackupData, now = new Date()) {
  const names = new Map(data.rooms.map(({ id, name }) => [id, name]))
  const rows = [
    ...data.items.map((item) => itemRow(item, names)),
    ...data.birthday_party_expenses.map((expense) => partyCostRow(expense, names)),
    ...data.received_gifts.map((gift) => receivedGiftRow(gift, names)),
  ]
  const cells = [columns, ...rows.map((row) => columns.map((column) => row[column]))]
  const text = cells.map((row) => row.map(csvCell).join(',')).join('\r\n')
  // Spreadsheets read the file as UTF-8 because of its first character.
  return new File([`\ufeff${text}`], `tovera-${localDateString(now)}.csv`, { type: 'text/csv;charset=utf-8' })
}

type Names = Map<string, string>

function itemRow(item: Item, names: Names): GiftSpreadsheetRow {
  const people = item.room_ids.map((id) => names.get(id)).filter(Boolean)
  return {
    Item: item.name,
    Destination: item.is_extra_expense
      ? 'Extra Expenses'
      : people.join(' & ') || (item.is_stash ? 'Gift Stash' : ''),
    'Extra expense type': item.is_extra_expense ? getExtraExpenseTypeLabel(item.expense_type) : null,
    Occasion: itemOccasion(item),
    'Occasion year': itemOccasionYear(item),
    Status: formatGoneBack(item)?.toLowerCase() ?? item.status,
    'Gift type': item.gift_type,
    Price: item.price,
    // As in Tovera's own sums, what was paid counts until the money is back.
    'Actual paid': isRefunded(item) ? 0 : item.actual_price,
    Quantity: item.quantity || 1,
    Retailer: item.retailer_name,
    'Hidden / stored': item.storage_location,
    'Return by': item.return_by,
    Reminder: item.reminder_note || item.reminder_date,
    Notes: item.notes,
    URL: item.retailer_url,
  }
}

function partyCostRow(expense: BirthdayPartyExpense, names: Names): GiftSpreadsheetRow {
  const category = expense.category
    .replaceAll('_', ' ')
    .replace(/(^|\s)\S/g, (letter) => letter.toUpperCase())
  return {
    Item: expense.name,
    Destination: names.get(expense.room_id),
    'Extra expense type': `Birthday party · ${category || 'Other'}`,
    Occasion: 'birthday',
    'Occasion year': expense.year,
    Status: 'party expense',
    Price: expense.total_cost,
    'Actual paid': expense.paid_amount,
    Quantity: 1,
    Notes: `${Math.max(0, expense.total_cost - expense.paid_amount)} still due`,
  }
}

function receivedGiftRow(gift: ReceivedGift, names: Names): GiftSpreadsheetRow {
  const notes = [
    gift.giver_name && `From ${gift.giver_name}`,
    gift.reaction && `Reaction: ${gift.reaction}`,
    gift.notes,
  ]
  return {
    Item: gift.exact_product || gift.gift_name,
    Destination: names.get(gift.room_id),
    Occasion: 'birthday',
    'Occasion year': gift.birthday_year,
    Status: 'received',
    Quantity: 1,
    Retailer: gift.brand,
    Notes: notes.filter(Boolean).join(' · '),
  }
}

/** No text becomes a formula, whoever wrote it. */
export function csvCell(value: unknown) {
  const text = Array.isArray(value) ? value.join(' | ') : String(value ?? '')
  const harmless = /^[=+\-@\t\r\n]/.test(text) ? `'${text}` : text
  return `"${harmless.replaceAll('"', '""')}"`
}
