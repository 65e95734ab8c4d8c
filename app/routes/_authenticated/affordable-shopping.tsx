/*
 * Shows what is left to buy for one plan, which the address must name. The known search values are
 * picked first, then a missing scope is refused.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { oneOf } from '~/app/core/one-of'
import { searchRules, textLike } from '~/app/core/routes/search-rules'
import { AffordableShoppingPage } from '~/app/deals/to-buy/to-buy-page'

export const Route = createFileRoute('/_authenticated/affordable-shopping')({
  staticData: { address: 'plain', ofOneList: true },
  head: pageHead({ title: 'To Buy' }),
  validateSearch: (given: Record<string, unknown>) => {
    const { scope, ...others } = known(given)
    // Throwing here also makes scope a required value in the route's search type.
    if (!scope) throw new Error('The address names no plan.')
    return { scope, ...others }
  },
  component: AffordableShoppingPage,
})

/**
 * A recipient must have the form of a UUID, in either case.
 */
const known = searchRules({
  scope: oneOf('christmas', 'birthday'),
  recipient: textLike(/^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i),
})
