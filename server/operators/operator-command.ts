import { z } from 'zod'
import { removeAccount } from '../auth/delete-account'
import type { Query } from '../database/database'
import type { Service } from '../service'

const usage = `Say who runs this service, by the confirmed address of their account:
  npm run operator owner anna@example.org     answers privacy requests, and all below
  npm run operator support ben@example.org    answers support requests
  npm run operator nobody ben@example.org     is neither any more
Delete the account of somebody who asked for it and can't sign in, once you know that it is theirs. Their own lists go
with it, also for those who plan along:
  npm run operator delete cara@example.org    can't be undone`

const request = z.tuple([z.enum(['owner', 'support', 'nobody', 'delete']), z.email()])

/** What the person who runs the service does about an account, by its address. */
export async function operatorCommand(words: string[], { database }: Pick<Service, 'database'>) {
  const asked = request.safeParse(words)
  if (!asked.success) throw new Error(usage)
  const [what, address] = asked.data
  if (what !== 'delete') return database.asServer((query) => nameOperator(query, what, address))
  return database.alone(async (query) => {
    await removeAccount(query, await accountOf(query, address))
    return `The account of ${address} is deleted, with their privacy request. Write to them that it is done.`
  })
}

/** Gives an account the rights of an operator or takes them, and tells who has them now. */
async function nameOperator(query: Query, role: 'owner' | 'support' | 'nobody', address: string) {
  const account = await accountOf(query, address)
  await query('delete from operators where user_id = $1', [account])
  if (role !== 'nobody') await query('insert into operators values ($1, $2)', [account, role])
  const operators = await query<{ role: string; email: string }>(
    'select role, email from operators join users on id = user_id order by role, email',
  )
  return operators.map(({ role, email }) => `${role}: ${email}`).join('\n') || 'There are no operators now.'
}

async function accountOf(query: Query, address: string) {
  const [account] = await query<{ id: string }>(
    'select id from users where email = lower($1) and not is_anonymous',
    [address],
  )
  if (!account) throw new Error(`No account has confirmed the address ${address}.`)
  return account.id
}
