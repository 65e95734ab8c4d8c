import { createFileRoute } from '@tanstack/react-router'
import { BirthdayPersonPage } from '~/app/birthdays/person/birthday-person-page'
import { BirthdayTraditions } from '~/app/birthdays/traditions/birthday-traditions'
import { pageHead } from '~/app/core/document/page-head'
import { PersonPanels } from '~/app/people/profile/person-panels'

export const Route = createFileRoute('/_authenticated/birthdays/person/$roomId')({
  head: pageHead({
    title: 'Birthday plan',
    description: 'Plan birthday gifts, budget and party spending for one person.',
  }),
  component: BirthdayPersonAndPanels,
})

function BirthdayPersonAndPanels() {
  const { roomId } = Route.useParams()
  return (
    <>
      <BirthdayPersonPage />
      <BirthdayTraditions roomId={roomId} />
      <PersonPanels roomId={roomId} occasion="birthday" />
    </>
  )
}
