import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/_authenticated/shopping-trip')({
  head: pageHead({ title: 'Shopping Trip' }),
  ...comesLater,
})
