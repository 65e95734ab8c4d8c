/*
 * Serves the pilot page to people with an account, and keeps it out of search engines.
 */
import { createFileRoute, redirect } from '@tanstack/react-router'
import { InternationalPilotPage } from '~/app/account/international-pilot/international-pilot-page'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/_authenticated/international-pilot')({
  staticData: { address: 'plain' },
  head: pageHead({ title: 'International Pilot', robots: 'noindex' }),
  beforeLoad: ({ context }) => {
    // The parent route put the user into the context. Guests are users too, so being anonymous is
    // what sends them to sign in and back.
    if (context.user.is_anonymous) throw redirect({ href: '/login?redirect=/international-pilot' })
  },
  component: InternationalPilotPage,
})
