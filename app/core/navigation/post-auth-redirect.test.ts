import { beforeAll, expect, test } from 'vitest'
import { sanitisePostAuthRedirect } from './post-auth-redirect'

beforeAll(() => {
  globalThis.__TOV_PUBLIC_CONFIG__ = { publicOrigin: 'https://tovera.test' }
})

test.each([
  [' /wishlist ', '/wishlist'],
  ['/delete-account', '/delete-account'],
  ['/oauth/consent?authorization_id= a%26b ', '/oauth/consent?authorization_id=a%26b'],
  ['/.lovable/oauth/consent?authorization_id=x', '/oauth/consent?authorization_id=x'],
  [
    `/oauth/consent?authorization_id=${'x'.repeat(2048)}`,
    `/oauth/consent?authorization_id=${'x'.repeat(2048)}`,
  ],
])('%j leads on to where it says', (wish, href) => {
  expect(sanitisePostAuthRedirect(wish).href).toBe(href)
})

test.each([
  null,
  '',
  '/wishlist/',
  '/wishlist?from=mail',
  '/all-plans',
  'javascript:alert(1)',
  '//evil.test/oauth/consent?authorization_id=x',
  '/\\evil.test/oauth/consent?authorization_id=x',
  '/\t/evil.test/oauth/consent?authorization_id=x',
  'https://tovera.test/oauth/consent?authorization_id=x',
  '/oauth/consent',
  '/oauth/consent?authorization_id=%20',
  '/oauth/consent?authorization_id=x&authorization_id=y',
  '/oauth/consent?authorization_id=x&more=1',
  '/oauth/consent?authorization_id=x#here',
  `/oauth/consent?authorization_id=${'x'.repeat(2049)}`,
])('%j leads to the Christmas plan', (wish) => {
  expect(sanitisePostAuthRedirect(wish)).toEqual({ kind: 'route', to: '/christmas', href: '/christmas' })
})
