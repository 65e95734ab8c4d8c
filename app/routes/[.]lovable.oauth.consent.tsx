import { createFileRoute, redirect, type SearchSchemaInput } from '@tanstack/react-router'
import { signIns } from '~/app/core/backend/sign-in'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/.lovable/oauth/consent')({
  ssr: false,
  head: pageHead({ title: 'Connect an app', robots: 'noindex' }),
  validateSearch: ({ authorization_id: id }: { authorization_id?: unknown } & SearchSchemaInput) => ({
    authorization_id: typeof id === 'string' ? id : '',
  }),
  beforeLoad: async ({ search, location }) => {
    if (!search.authorization_id) throw new Error('Missing authorization_id')
    if (!(await signIns.session())) throw redirect({ to: '/login', search: { redirect: location.href } })
  },
  ...comesLater,
})
