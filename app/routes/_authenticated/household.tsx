/*
 * Serves household planning as a page of the account section, below the signed-in guard and
 * without a description.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { HouseholdPlanningPage } from '~/app/sharing/households/household-planning-page'

export const Route = createFileRoute('/_authenticated/household')({
  staticData: { address: 'plain', section: 'account' },
  head: pageHead({ title: 'Household Planning' }),
  component: HouseholdPlanningPage,
})
