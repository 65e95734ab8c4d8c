import {
  type AccountDeletionResult,
  type Confirmation,
  isConfirmed,
} from '~/app/account/deletion/account-deletion'
import { call } from '../database/call'
import type { Query } from '../database/database'
import type { Service } from '../service'
import { ownerOf } from './owner'

/** Deletes the account of whoever asks, once they have proved anew that it is theirs and that they mean it. */
export async function deleteAccount(
  request: Request,
  { database }: Pick<Service, 'database'>,
  confirmation: Confirmation,
): Promise<AccountDeletionResult> {
  const asked = await database.asServer((query) => leaverOf(query, request, confirmation))
  if ('ok' in asked) return asked
  // Everybody waits for what runs alone, so nobody gets here without the right to, nor with thousands of gifts or people.
  while (await database.asServer((query) => removeSome(query, asked.user_id)));
  return database.alone(async (query) => {
    const leaver = await leaverOf(query, request, confirmation)
    if ('ok' in leaver) return leaver
    await removeAccount(query, leaver.user_id)
    return { ok: true, deletedAccount: true, requiresReauth: false, cleanupIncomplete: false }
  })
}

const removeSome = (query: Query, userId: string) =>
  call(query, 'access.empty_some_households', { leaver: userId })

/** Run alone: see the function. */
export const removeAccount = (query: Query, userId: string) =>
  call(query, 'access.delete_account', { leaver: userId })

/** Whose account to delete, or why not. */
async function leaverOf(query: Query, request: Request, confirmation: Confirmation) {
  const owner = await ownerOf(query, request)
  if (!owner.email) return refused({ error: 'Guest mode has no account that could be deleted.' })
  if (!owner.is_fresh) return refused({ requiresReauth: true })
  if (!isConfirmed(confirmation, owner.email))
    return refused({ error: 'Type the email address of your account, and the word DELETE in capitals.' })
  return owner
}

const refused = (why: Partial<AccountDeletionResult>): AccountDeletionResult => ({
  ok: false,
  deletedAccount: false,
  requiresReauth: false,
  cleanupIncomplete: false,
  ...why,
})
