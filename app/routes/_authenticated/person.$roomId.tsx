/*
 * Shows one person's Christmas gifts at /person/<roomId>, combining the planning page with the
 * panels for the same person.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { ChristmasPersonPage } from '~/app/people/person/christmas-person-page'
import { PersonPanels } from '~/app/people/profile/person-panels'

export const Route = createFileRoute('/_authenticated/person/$roomId')({
  staticData: { address: 'plain', planner: 'christmas', gifts: 'christmas-first' },
  head: pageHead({
    title: 'Gift List for This Person',
    description: 'Ideas, gifts to buy and gifts already bought for one person on your Christmas list.',
    ogDescription: 'Ideas, gifts to buy and gifts already bought for one person.',
  }),
  component: ChristmasPersonAndPanels,
})

/**
 * The page gets no props, while the panels are given the room id from the path and a fixed
 * Christmas occasion. The fragment keeps both as siblings without an extra wrapper element.
 */
function ChristmasPersonAndPanels() {
  return (
    <>
      <ChristmasPersonPage />
      <PersonPanels roomId={Route.useParams().roomId} occasion="christmas" />
    </>
  )
}
