import * as z from 'zod/mini'

const oneOf = <const Values extends readonly string[]>(...values: Values) => z.optional(z.enum(values))

/** What the search page keeps in its address. It sends its own changes through this before it navigates. */
export const SEARCH_PARAMS_SCHEMA = z.object({
  q: z.optional(z.string()),
  view: oneOf('to_buy', 'on_the_way', 'to_wrap', 'needs_check', 'returns', 'reminders', 'hidden'),
  status: oneOf('all', 'inspiration', 'need_to_get', 'not_bought', 'bought', 'not_wrapped'),
  recipient: z.optional(z.string()),
  scope: oneOf('all', 'current', 'christmas', 'birthday', 'history'),
  sort: oneOf('newest', 'person', 'name', 'price_high', 'price_low'),
  fulfilment: oneOf('all', 'ordered', 'on_the_way', 'arrived', 'wrapped', 'given'),
  retailer: z.optional(z.string()),
  returns: oneOf('all', 'open', 'due_soon', 'overdue', 'resolved'),
  stash: oneOf('all', 'only', 'exclude'),
  price: oneOf('all', 'under_25', '25_50', '50_100', 'over_100'),
  discover: oneOf('gifts'),
})
