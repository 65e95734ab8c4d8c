import { createFileRoute } from '@tanstack/react-router'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/auth/callback')({
  ...comesLater,
})
