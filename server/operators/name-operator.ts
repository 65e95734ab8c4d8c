import { z } from 'zod'
import type { Service } from '../service'

const usage = `Say who runs this service, by the confirmed address of their account:
  npm run operator owner anna@example.org     answers privacy requests, and all below
  npm run operator support ben@example.org    answers support requests
  npm run operator nobody ben@example.org     is neither any more`

const request = z.tuple([z.enum(['owner', 'support', 'nobody']), z.email()])

/** Gives an account the rights of an operator or takes them, and tells who has them now. */
export async function nameOperator(words: string[], { database }: Pick<Service, 'database'>) {
  const asked = request.safeParse(words)
  if (!asked.success) throw new Error(usage)
  const [role, address] = asked.data
  return database.asServer(async (query) => {
    const [account] = await query<{ id: string }>(
      'select id from users where email = lower($1) and not is_anonymous',
      [address],
    )
    if (!account) throw new Error(`No account has confirmed the address ${address}.`)
    await query('delete from operators where user_id = $1', [account.id])
    if (role !== 'nobody') await query('insert into operators values ($1, $2)', [account.id, role])
    const operators = await query<{ role: string; email: string }>(
      'select role, email from operators join users on id = user_id order by role, email',
    )
    return operators.map(({ role, email }) => `${role}: ${email}`).join('\n') || 'There are no operators now.'
  })
}
