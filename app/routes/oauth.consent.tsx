import { createFileRoute, redirect } from '@tanstack/react-router'

/** The address that other applications know. */
export const Route = createFileRoute('/oauth/consent')({
  beforeLoad: ({ location }) => {
    throw redirect({ href: `/.lovable/oauth/consent${location.searchStr}` })
  },
})
