/** What extra Christmas expenses are for. */
export const EXTRA_EXPENSE_TYPES = [
  { value: 'wrapping_paper', label: 'Wrapping paper' },
  { value: 'gift_bags', label: 'Gift bags' },
  { value: 'bows_ribbon', label: 'Bows & ribbon' },
  { value: 'tape', label: 'Tape' },
  { value: 'gift_tags', label: 'Gift tags' },
  { value: 'boxes', label: 'Gift boxes' },
  { value: 'tissue_paper', label: 'Tissue paper' },
  { value: 'cards', label: 'Cards' },
  { value: 'postage', label: 'Postage' },
  { value: 'other', label: 'Other' },
] as const

/**
 * A value that isn't in the list, null included, reads "Other", just like the value "other"
 * itself. "tape" gives "Tape", while a new type shows as "Other" until it is added above.
 */
export const getExtraExpenseTypeLabel = (value: string | null | undefined) =>
  EXTRA_EXPENSE_TYPES.find((type) => type.value === value)?.label ?? 'Other'
