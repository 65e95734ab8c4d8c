/** Under these keys lies what is known of a household; refreshing a key refreshes all that begin with it. */
export const planningQueryKeys = {
  space: ['planning-space'],
  rooms: (householdId: string | null | undefined) => ['planning', 'rooms', householdId ?? 'none'],
  items: (householdId: string | null | undefined): (string | number)[] => [
    'planning',
    'items',
    householdId ?? 'none',
  ],
  christmasItems: (householdId: string | null | undefined, year: number) => [
    ...planningQueryKeys.items(householdId),
    'christmas-operational',
    year,
  ],
  /** One gift by itself, as a list of one, or of none when it isn't there. */
  gift: (householdId: string | null | undefined, itemId: string) => [
    ...planningQueryKeys.items(householdId),
    'gift-detail',
    itemId,
  ],
  changeVersion: (householdId: string | null | undefined) => [
    'planning',
    'change-version',
    householdId ?? 'none',
  ],
}
