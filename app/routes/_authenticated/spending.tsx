/*
 * Sends visitors of /spending on to /all-plans before anything renders.
 */
import { createFileRoute, redirect } from '@tanstack/react-router'

export const Route = createFileRoute('/_authenticated/spending')({
  staticData: { address: 'plain' },
  beforeLoad: () => {
    // Replacing the entry keeps Back from returning here and redirecting once more.
    throw redirect({ to: '/all-plans', replace: true })
  },
})
