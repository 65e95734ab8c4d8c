import { createFileRoute } from '@tanstack/react-router'
import { sharedInParams } from '~/app/capture/shared-in/shared-in-params'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'
import { searchRules, text } from '~/app/core/routes/search-rules'

export const Route = createFileRoute('/_authenticated/share-choice')({
  head: pageHead({ title: 'Save Shared Link' }),
  validateSearch: searchRules({ ...sharedInParams, source: text }),
  ...comesLater,
})
