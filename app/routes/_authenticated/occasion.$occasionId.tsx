/*
 * Shows the plan of one occasion, taking its id from the path and handing it to the page as a
 * prop.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { OccasionPlanPage } from '~/app/occasions/plan/occasion-plan-page'

export const Route = createFileRoute('/_authenticated/occasion/$occasionId')({
  staticData: { address: 'plain', planner: 'occasion', ofOneList: true },
  head: pageHead({ title: 'Occasion plan' }),
  component: () => {
    const { occasionId } = Route.useParams()
    // The key remounts the page when the id changes, so state held for one occasion does not leak
    // into the next.
    return <OccasionPlanPage key={occasionId} occasionId={occasionId} />
  },
})
