import { oneOf } from '~/app/core/one-of'
import { searchRules, text } from '~/app/core/routes/search-rules'

/** What the search page keeps in its address. It sends its own changes through this before it navigates. */
export const SEARCH_PARAMS_SCHEMA = searchRules({
  q: text,
  view: oneOf('to_buy', 'on_the_way', 'to_wrap', 'needs_check', 'returns', 'reminders', 'hidden'),
  status: oneOf('all', 'inspiration', 'need_to_get', 'not_bought', 'bought', 'not_wrapped'),
  recipient: text,
  scope: oneOf('all', 'current', 'christmas', 'birthday', 'history'),
  sort: oneOf('newest', 'person', 'name', 'price_high', 'price_low'),
  fulfilment: oneOf('all', 'ordered', 'on_the_way', 'arrived', 'wrapped', 'given'),
  retailer: text,
  returns: oneOf('all', 'open', 'due_soon', 'overdue', 'resolved'),
  stash: oneOf('all', 'only', 'exclude'),
  price: oneOf('all', 'under_25', '25_50', '50_100', 'over_100'),
  discover: oneOf('gifts'),
})

export type SearchPageParams = ReturnType<typeof SEARCH_PARAMS_SCHEMA>
