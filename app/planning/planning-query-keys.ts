type Id = string | null | undefined

/** Under these keys lies what is known of a household; refreshing a key refreshes all that begin with it. */
export const planningQueryKeys = {
  space: ['planning-space'],
  members: (householdId: Id) => ['household-members', householdId ?? 'none'],
  rooms: (householdId: Id) => ['planning', 'rooms', householdId ?? 'none'],
  items: (householdId: Id): (string | number)[] => ['planning', 'items', householdId ?? 'none'],
  christmasItems: (householdId: Id, year: number) => [
    ...planningQueryKeys.items(householdId),
    'christmas-operational',
    year,
  ],
  /** One gift by itself, as a list of one, or of none when it isn't there. */
  gift: (householdId: Id, itemId: string) => [...planningQueryKeys.items(householdId), 'gift-detail', itemId],
  changeVersion: (householdId: Id) => ['planning', 'change-version', householdId ?? 'none'],
}

/** The gifts of each wedding or other occasion. Those of a household are refreshed together with its planning. */
export const upcomingOccasionGiftKeys = {
  household: (householdId: Id) => ['upcoming-occasion-gifts', householdId ?? 'none'],
  list: (householdId: Id, occasionId: Id) => [
    ...upcomingOccasionGiftKeys.household(householdId),
    occasionId ?? 'none',
  ],
}

/** What is known of the watch over a gift's price, and the list of all. */
export const priceWatchKeys = (itemId: string) => [['price-watch', itemId], ['price-watch-list']]
