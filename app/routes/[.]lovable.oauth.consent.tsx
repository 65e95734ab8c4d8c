/*
 * Asks a signed-in person whether an outside app may connect. The id of the request comes from the
 * search, the session is checked next, and the loader then either supplies the client to show or
 * sends the browser on.
 */
import { createFileRoute, redirect, type SearchSchemaInput } from '@tanstack/react-router'
import { accessRequest } from '~/app/auth/consent/access-request'
import { OAuthConsentError, OAuthConsentPage } from '~/app/auth/consent/oauth-consent-page'
import { signIns } from '~/app/core/backend/sign-in'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/.lovable/oauth/consent')({
  ssr: false,
  head: pageHead({ title: 'Connect an app', robots: 'noindex' }),
  validateSearch: ({ authorization_id: id }: { authorization_id?: unknown } & SearchSchemaInput) => ({
    authorization_id: typeof id === 'string' ? id : '',
  }),
  beforeLoad: async ({ search, location }) => {
    if (!search.authorization_id) throw new Error('Missing authorization_id')
    // The whole address goes along, so the id survives the detour through sign-in.
    if (!(await signIns.session())) throw redirect({ to: '/login', search: { redirect: location.href } })
  },
  loaderDeps: ({ search }) => search,
  loader: async ({ deps }) => {
    const asked = await accessRequest(deps.authorization_id)
    if ('client' in asked) return asked.client
    // This is the browser's own location, not the router's as in beforeLoad.
    location.replace(asked.redirect_url)
    // Never settles, so the page isn't rendered without a client while the browser leaves.
    return new Promise<never>(() => {})
  },
  component: ConsentPage,
  errorComponent: OAuthConsentError,
})

function ConsentPage() {
  const { authorization_id } = Route.useSearch()
  return <OAuthConsentPage authorizationId={authorization_id} name={Route.useLoaderData().name} />
}
