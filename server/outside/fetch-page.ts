import { Resolver } from 'node:dns/promises'
import http, { type IncomingMessage } from 'node:http'
import https from 'node:https'
import { isIP, type LookupFunction } from 'node:net'
import { addressIn } from '~/app/core/navigation/web-address'
import { isPublicAddress } from './public-address'
import { textOf } from './text-of'
import { unpacked } from './unpacked'

/** A page as its site sent it. One that the site refused, or that is no page, has no text. */
export interface OutsidePage {
  /** Where the link led in the end. */
  address: string
  status: number
  text: string
}

interface Road {
  /** An origin that may lie inside our own network. */
  trusted?: string
  addressesOf?: (host: string) => Promise<string[]>
  /** In milliseconds, for the whole road. */
  patience?: number
}

const mostRedirects = 5

/**
 * Opens a link that a stranger may have sent. Whatever it leads to, through names and redirects, has to lie on the
 * open internet: nothing inside our network is ever connected to.
 */
export const fetchPage = (link: string, road: Road = {}) =>
  follow(addressIn(link), road, AbortSignal.timeout(road.patience ?? 10_000))

async function follow(url: URL | null, road: Road, signal: AbortSignal, redirects = 0): Promise<OutsidePage> {
  if (!url) throw new NotPublic()
  const response = await ask(url, road, signal)
  const { statusCode: status = 0, headers } = response
  if (status >= 300 && status < 400 && headers.location) {
    response.destroy()
    if (redirects === mostRedirects) throw new Error('This link leads on and on.')
    // Headers arrive as single bytes, and some sites write whole letters.
    const next = Buffer.from(headers.location, 'latin1').toString()
    return follow(addressIn(next, url), road, signal, redirects + 1)
  }
  const type = headers['content-type'] ?? 'text/html'
  const isPage = status >= 200 && status < 300 && /^\s*(text\/html|application\/xhtml\+xml)\b/i.test(type)
  const text = isPage ? textOf(await unpacked(response), type) : ''
  response.destroy()
  return { address: url.href, status, text }
}

function ask(url: URL, road: Road, signal: AbortSignal) {
  const isTrusted = url.origin === road.trusted
  if (!isTrusted) insistOnWeb(url)
  return new Promise<IncomingMessage>((done, fail) => {
    const { get } = url.protocol === 'https:' ? https : http
    get(
      url,
      {
        signal,
        lookup: isTrusted ? undefined : publicOnly(road.addressesOf ?? addressesOf),
        agent: false,
        maxHeaderSize: 65_536,
        headers: {
          accept: 'text/html,application/xhtml+xml',
          'accept-encoding': 'gzip, br',
          'accept-language': 'en-GB,en;q=0.8',
          'user-agent': 'Mozilla/5.0 (compatible; Tovera)',
        },
      },
      done,
    )
      .on('error', fail)
      // After a change of protocol there is neither an answer nor an error.
      .on('close', () => fail(new Error('This site gave no answer.')))
  })
}

function insistOnWeb({ protocol, username, password, port, hostname }: URL) {
  const host = hostname.replace(/^\[|\]$/g, '')
  const isWeb = /^https?:$/.test(protocol) && !username && !password && !port
  // A number address is connected to without being looked up.
  if (!isWeb || (isIP(host) && !isPublicAddress(host))) throw new NotPublic()
}

export class NotPublic extends Error {
  override message = 'This link does not lead to a public page.'
}

/** Checked where the connection is made, so that a name can't answer differently in between. */
const publicOnly =
  (find: typeof addressesOf): LookupFunction =>
  (host, { all }, done) => {
    find(host).then(
      (found) => {
        const addresses = found.map((address) => ({ address, family: isIP(address) }))
        const [first] = addresses
        if (!first || !found.every(isPublicAddress)) done(new NotPublic(), [])
        else if (all) done(null, addresses)
        else done(null, first.address, first.family)
      },
      (error) => done(error, []),
    )
  }

/**
 * Asks the name servers alone. The usual lookup also knows the names of this machine, and one slow name in it holds up
 * files and passwords, which share its threads.
 */
async function addressesOf(host: string) {
  const resolver = new Resolver({ timeout: 2_000, tries: 2 })
  const answers = await Promise.allSettled([resolver.resolve4(host), resolver.resolve6(host)])
  return answers.flatMap((answer) => (answer.status === 'fulfilled' ? answer.value : []))
}
