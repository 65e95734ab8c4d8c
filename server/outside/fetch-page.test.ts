import { createServer, type RequestListener, type Server } from 'node:http'
import { type AddressInfo, createServer as listenTo, type Socket } from 'node:net'
import { brotliCompressSync, gzipSync } from 'node:zlib'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { fetchPage, NotPublic } from './fetch-page'

/** A shop that may be read although it lies on this machine, and something beside it that nobody may reach. */
let shop: Served
let inside: Served
let raw: Served
const html = { 'content-type': 'text/html; charset=utf-8' }

const pages: Record<string, RequestListener> = {
  '/lamp': (_, page) => page.writeHead(200, html).end('<title>Lamp</title>'),
  '/packed': (_, page) =>
    page.writeHead(200, { ...html, 'content-encoding': 'br' }).end(brotliCompressSync('<title>Lamp</title>')),
  '/old': (_, page) =>
    page
      .writeHead(200, { 'content-type': 'text/html' })
      .end(Buffer.from('<meta charset="iso-8859-1"><title>Café \x96 £12.50</title>', 'latin1')),
  '/moved': (_, page) => page.writeHead(302, { location: '/lamp' }).end(),
  '/round': (_, page) => page.writeHead(302, { location: '/round' }).end(),
  '/robots': (_, page) => page.writeHead(403, html).end('<title>Just a moment</title>'),
  '/photo': (_, page) => page.writeHead(200, { 'content-type': 'image/png' }).end('PNG'),
  '/endless': (_, page) => {
    const more = () => {
      while (!page.destroyed && page.write('<p>'.repeat(10_000)));
    }
    page.writeHead(200, html).on('drain', more)
    more()
  },
  '/bomb': (_, page) =>
    page
      .writeHead(200, { ...html, 'content-encoding': 'gzip' })
      .end(gzipSync(Buffer.alloc(200_000_000, ' '), { level: 1 })),
  '/bomb-in-bomb': (_, page) =>
    page.writeHead(200, { ...html, 'content-encoding': 'gzip, gzip' }).end(gzipSync(gzipSync('twice'))),
  '/silent': () => {},
  '/dripping': (_, page) => {
    page.writeHead(200, html)
    const dripping = setInterval(() => page.write(' '), 50)
    page.on('close', () => clearInterval(dripping))
  },
  '/dripping-headers': (_, page) => {
    page.socket?.write('HTTP/1.1 200 OK\r\n')
    const dripping = setInterval(() => page.socket?.write('x: y\r\n'), 50)
    page.socket?.on('close', () => clearInterval(dripping))
  },
  '/huge-headers': (_, page) => page.writeHead(200, { ...html, x: 'y'.repeat(100_000) }).end('page'),
}

beforeAll(async () => {
  inside = await serve(createServer((_, page) => page.end('secret')))
  shop = await serve(
    createServer((request, page) => {
      const { pathname, searchParams } = new URL(request.url ?? '/', 'http://shop')
      const leadsTo = searchParams.get('to')
      if (leadsTo) page.writeHead(307, { location: Buffer.from(leadsTo).toString('latin1') }).end()
      else pages[pathname]?.(request, page)
    }),
  )
  raw = await serve(
    listenTo((socket) =>
      socket
        .on('error', () => {})
        .end('HTTP/1.1 101 Changed\r\nconnection: upgrade\r\nupgrade: chat\r\n\r\n'),
    ),
  )
})
afterAll(() => {
  for (const { stop } of [shop, inside, raw]) stop()
})

const read = (path: string, patience?: number) =>
  fetchPage(shop.origin + path, { trusted: shop.origin, patience })

test('a page is read as its shop sent it', async () => {
  const lamp = { status: 200, text: '<title>Lamp</title>' }
  expect(await read('/lamp')).toEqual({ ...lamp, address: `${shop.origin}/lamp` })
  expect(await read('/packed')).toMatchObject(lamp)
  expect(await read('/old')).toMatchObject({ text: expect.stringContaining('Café – £12.50') })
  expect(await read('/moved')).toEqual({ ...lamp, address: `${shop.origin}/lamp` })
  expect(await read('/robots')).toMatchObject({ status: 403, text: '' })
  expect(await read('/photo')).toMatchObject({ status: 200, text: '' })
})

test.each([
  ['this machine by number', 'http://127.0.0.1/'],
  ['this machine by another number', 'http://127.8.9.10/'],
  ['one large number', 'http://2130706433/'],
  ['hexadecimal', 'http://0x7f000001/'],
  ['octal', 'http://0177.0.0.1/'],
  ['a short form', 'http://127.1/'],
  ['full-width digits', 'http://１２７.０.０.１/'],
  ['no address at all', 'http://0.0.0.0/'],
  ['a home network', 'http://192.168.1.1/'],
  ['an office network', 'http://10.0.0.1/'],
  ['a container network', 'http://172.17.0.1/'],
  ["a phone company's inside", 'http://100.64.0.1/'],
  ["a cloud's own data", 'http://169.254.169.254/latest/meta-data/'],
  ['everybody at once', 'http://255.255.255.255/'],
  ['a group of machines', 'http://224.0.0.1/'],
  ['version 6', 'http://[::1]/'],
  ['version 6 without address', 'http://[::]/'],
  ['version 4 within 6', 'http://[::ffff:127.0.0.1]/'],
  ['version 4 within 6, as old software writes it', 'http://[::127.0.0.1]/'],
  ['version 4 translated', 'http://[64:ff9b::7f00:1]/'],
  ['version 4 through a tunnel', 'http://[2002:7f00:1::]/'],
  ['version 4 through another tunnel', 'http://[2001:0:7f00:1::]/'],
  ['a private network of version 6', 'http://[fd00::1]/'],
  ['the next machine', 'http://[fe80::1]/'],
  ['credentials', 'http://anna:secret@example.com/'],
  ['another port', 'http://example.com:6379/'],
  ['a file', 'file:///etc/passwd'],
  ['an older protocol', 'ftp://example.com/'],
  ['a page in the link itself', 'data:text/html,<title>Lamp</title>'],
])('%s is not opened, neither at once nor after a redirect', async (_, link) => {
  const road = { trusted: shop.origin, addressesOf: async () => ['127.0.0.1'] }
  await expect(fetchPage(link, road)).rejects.toThrow(NotPublic)
  await expect(fetchPage(`${shop.origin}/?to=${encodeURIComponent(link)}`, road)).rejects.toThrow(NotPublic)
})

test.each([
  ['private', ['10.0.0.1']],
  ['private beside a public one', ['93.184.215.14', '127.0.0.1']],
  ['private within version 6', ['::ffff:10.0.0.1']],
  ['none', []],
])('a name whose address is %s is not connected to', async (_, found) => {
  const addressesOf = async () => found
  await expect(fetchPage('http://shop.example/', { addressesOf })).rejects.toThrow(NotPublic)
})

test('a name is looked up once for each connection, so a changed answer never counts unchecked', async () => {
  const answers = [['127.0.0.1'], ['93.184.215.14']]
  const asked: string[] = []
  const addressesOf = async (host: string) => {
    asked.push(host)
    return answers.shift() ?? []
  }
  await expect(fetchPage('https://shop.example/', { addressesOf })).rejects.toThrow(NotPublic)
  expect(asked).toEqual(['shop.example'])
})

test('a trusted shop opens no door to its neighbours', async () => {
  const { port } = new URL(inside.origin)
  for (const link of [inside.origin, `http://localhost:${port}/`, `//127.0.0.1:${port}/`])
    await expect(read(`/?to=${encodeURIComponent(link)}`)).rejects.toThrow(NotPublic)
  await expect(fetchPage('http://localhost/')).rejects.toThrow()
  expect(inside.visits()).toBe(0)
})

test.each(['/endless', '/bomb'])('of %s only the beginning is taken', async (path) => {
  const { text } = await read(path)
  expect(text).toHaveLength(4_000_000)
})

test.each(['/round', '/bomb-in-bomb', '/silent', '/dripping', '/dripping-headers', '/huge-headers'])(
  '%s ends in time',
  async (path) => {
    // Counted in steps of this process, which a busy machine makes fewer. Where nobody says how long to wait, it is 100.
    let steps = 0
    const counting = setInterval(() => steps++, 100)
    await expect(read(path, 400)).rejects.toThrow()
    clearInterval(counting)
    expect(steps).toBeLessThan(80)
  },
)

test('a site that changes the protocol gives no answer', () =>
  expect(fetchPage(raw.origin, { trusted: raw.origin })).rejects.toThrow())

interface Served {
  origin: string
  visits: () => number
  stop: () => void
}

async function serve(server: Server | ReturnType<typeof listenTo>): Promise<Served> {
  const sockets = new Set<Socket>()
  let visits = 0
  server.on('connection', (socket: Socket) => {
    visits++
    sockets.add(socket)
  })
  await new Promise<void>((ready) => server.listen(0, '127.0.0.1', ready))
  const { port } = server.address() as AddressInfo
  return {
    origin: `http://127.0.0.1:${port}`,
    visits: () => visits,
    stop() {
      for (const socket of sockets) socket.destroy()
      server.close()
    },
  }
}
