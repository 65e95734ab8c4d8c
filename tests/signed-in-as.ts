import type { Page } from '@playwright/test'
import type { User } from '~/app/core/backend/user'
import { guest } from './examples'

/** Lets the pages know somebody as signed in, without a server that does. */
export const signedInAs = (page: Page, about: Partial<User>) =>
  page.addInitScript(
    (user) =>
      localStorage.setItem('tov.sign-in.v1', JSON.stringify({ key: 'key', user, confirmedAt: Date.now() })),
    { ...guest(), ...about },
  )

export const member = { is_anonymous: false, email: 'jo@example.co.uk' }
