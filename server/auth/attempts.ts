import type { Query } from '../database/database'
import { networksOf } from '../http/networks'
import { refusal } from '../http/refusal'
import type { Service } from '../service'
import { hashOf } from './keys'
import { knownDevice } from './known-devices'

/**
 * How often something may be tried within some minutes. The tight limit is for one account from one network: for
 * the account alone it is much wider, or strangers could lock its owner out: of what opens an account, a household with
 * addresses of both versions uses up a fifth. Whole towns share the network of a phone company, and all of them start
 * their lists in the same weeks.
 */
const limits: Record<Kind, Limit> = {
  guest: { minutes: 60, fromNetwork: 1000 },
  password: { minutes: 15, fromNetwork: 300, forAccountThere: 15, forAccount: 150 },
  'sign-up': { minutes: 60, fromNetwork: 200, forAccountThere: 6, forAccount: 60 },
  'password-reset': { minutes: 60, fromNetwork: 200, forAccountThere: 6, forAccount: 60 },
  provider: { minutes: 15, fromNetwork: 300 },
  'connect-app': { minutes: 15, fromNetwork: 60 },
  report: { minutes: 15, fromNetwork: 3000 },
  invitation: { minutes: 15, fromNetwork: 600 },
  'family-link': { minutes: 15, fromNetwork: 3000 },
  screenshot: { minutes: 60, fromNetwork: 1000, forAccountThere: 60, forAccount: 60 },
  // Until a gift carries it, a photo takes room for a day.
  photo: { minutes: 60, fromNetwork: 1000, forAccountThere: 200, forAccount: 200 },
  // A long list of links is imported in one go, and each is looked up again once its gift is saved.
  'product-page': { minutes: 15, fromNetwork: 3000, forAccountThere: 300, forAccount: 300 },
  // Whoever runs the service pays the language model for each answer.
  'gift-ideas': { minutes: 60, fromNetwork: 300, forAccountThere: 30, forAccount: 30 },
  // Reading a large file keeps the server from everybody else for a moment.
  backup: { minutes: 60, fromNetwork: 300, forAccountThere: 10, forAccount: 10 },
  enquiry: { minutes: 60, fromNetwork: 200, forAccountThere: 10, forAccount: 40 },
  newsletter: { minutes: 60, fromNetwork: 200, forAccountThere: 5, forAccount: 10 },
}

type Kind =
  | 'guest'
  | 'password'
  | 'sign-up'
  | 'password-reset'
  | 'provider'
  | 'connect-app'
  | 'report'
  | 'invitation'
  | 'family-link'
  | 'screenshot'
  | 'photo'
  | 'product-page'
  | 'gift-ideas'
  | 'backup'
  | 'enquiry'
  | 'newsletter'

interface Limit {
  minutes: number
  fromNetwork: number
  forAccountThere?: number
  forAccount?: number
}

/** Counts an attempt, and refuses it when there were too many. */
export async function countAttempt(request: Request, service: Service, kind: Kind, address?: string) {
  const account = address && inboxOf(address)
  const { minutes, fromNetwork, forAccountThere = 0, forAccount = 0 } = limits[kind]
  const tooMany = await service.database.asServer(async (query) => {
    const isOver = async (limit: number, who: string) =>
      (await count(query, `${kind} ${who}`, minutes)) > limit
    const device = address && (await knownDevice(query, request, address))
    // Whatever strangers do, somebody who was here before has a count of their own.
    if (device) return isOver(forAccountThere, `for ${account} on ${device}`)
    for (const { name: network, share } of networksOf(request)) {
      if (await isOver(fromNetwork * share, `from ${network}`)) return true
      if (account && (await isOver(forAccountThere, `for ${account} from ${network}`))) return true
    }
    // What a network isn't let do counts for it alone, or it could use up the account's share for everybody.
    return account ? isOver(forAccount, `for ${account}`) : false
  })
  if (tooMany) throw refusal('over_request_rate_limit')
}

/** Whatever stands behind a plus reaches the same inbox, and at the largest providers so does a name with more dots. */
const inboxOf = (address: string) => address.replace(/\+.*(?=@)|\.(?=.*@)/g, '')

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
