import { createFileRoute, redirect } from '@tanstack/react-router'

export const Route = createFileRoute('/_authenticated/spending')({
  beforeLoad: () => {
    throw redirect({ to: '/all-plans', replace: true })
  },
})
