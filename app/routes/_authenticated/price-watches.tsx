/*
 * Sends visitors of /price-watches on to /savings before anything renders.
 */
import { createFileRoute, redirect } from '@tanstack/react-router'

export const Route = createFileRoute('/_authenticated/price-watches')({
  staticData: { address: 'plain' },
  beforeLoad: () => {
    // Replacing the history entry keeps Back from landing here and being redirected again.
    throw redirect({ to: '/savings', replace: true })
  },
})
