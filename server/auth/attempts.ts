import type { Query } from '../database/database'
import { refusal } from '../http/refusal'
import type { Service } from '../service'
import { hashOf } from './keys'

/** How often something may be tried within some minutes, from one address and for one account. */
const limits: Record<
  'guest' | 'password' | 'sign-up' | 'password-reset' | 'provider' | 'connect-app',
  Limit
> = {
  guest: { minutes: 60, fromAddress: 120 },
  password: { minutes: 15, fromAddress: 60, forAccount: 15 },
  'sign-up': { minutes: 60, fromAddress: 30, forAccount: 6 },
  'password-reset': { minutes: 60, fromAddress: 30, forAccount: 6 },
  provider: { minutes: 15, fromAddress: 60 },
  'connect-app': { minutes: 15, fromAddress: 60 },
}

interface Limit {
  minutes: number
  fromAddress: number
  forAccount?: number
}

/** Counts an attempt, and refuses it when there were too many. */
export async function countAttempt(
  request: Request,
  service: Service,
  kind: keyof typeof limits,
  account?: string,
) {
  const { minutes, ...most } = limits[kind]
  const address = networkOf(request)
  const tooMany = await service.database.transaction(async (query) => {
    const fromAddress = address ? await count(query, `${kind} from ${address}`, minutes) : 0
    const forAccount = account ? await count(query, `${kind} for ${account}`, minutes) : 0
    return fromAddress > most.fromAddress || forAccount > (most.forAccount ?? Number.POSITIVE_INFINITY)
  })
  if (tooMany) throw refusal('over_request_rate_limit')
}

async function count(query: Query, who: string, minutes: number) {
  const [row] = await query<{ count: number }>(
    `insert into attempts as earlier (who, forgotten_at) values ($1, now() + make_interval(mins => $2))
     on conflict (who) do update set
       count = case when earlier.forgotten_at > now() then earlier.count + 1 else 1 end,
       forgotten_at = case when earlier.forgotten_at > now() then earlier.forgotten_at else excluded.forgotten_at end
     returning count`,
    [hashOf(who), minutes],
  )
  return row?.count ?? 0
}

/**
 * Where a request comes from. A home owns a whole range of version 6 addresses, so only its network counts.
 * This machine itself has no limit: a proxy on it speaks for everybody.
 */
function networkOf(request: Request) {
  const address = 'ip' in request && typeof request.ip === 'string' ? request.ip : ''
  if (address === '::1' || address.startsWith('127.')) return ''
  return address.includes(':') ? firstHalf(address) : address
}

function firstHalf(address: string) {
  const [start = '', end] = address.split('::')
  const groups = start.split(':')
  const zeros = end === undefined ? 0 : 8 - groups.length - end.split(':').length
  return [...groups, ...Array(Math.max(zeros, 0)).fill('0')].slice(0, 4).join(':')
}
