/*
 * Serves the Christmas budget guide, with its description and canonical address taken from
 * guide-addresses. The head also declares the type 'article', which some of the sibling guides
 * leave unset. Keep the route path and the constant in step.
 */
import { createFileRoute } from '@tanstack/react-router'
import { publicPageHead } from '~/app/core/document/page-head'
import { ChristmasBudgetPlannerGuide } from '~/app/site/guides/christmas-budget-planner-guide'
import {
  CHRISTMAS_BUDGET_GUIDE_DESCRIPTION,
  CHRISTMAS_BUDGET_GUIDE_URL,
} from '~/app/site/guides/guide-addresses'

export const Route = createFileRoute('/guides/christmas-budget-planner')({
  staticData: { address: 'public', isReading: true },
  head: publicPageHead({
    title: 'Christmas Gift Budget Planner UK',
    description: CHRISTMAS_BUDGET_GUIDE_DESCRIPTION,
    canonical: CHRISTMAS_BUDGET_GUIDE_URL,
    type: 'article',
  }),
  component: ChristmasBudgetPlannerGuide,
})
