import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join, resolve } from 'node:path'
import { pathToFileURL } from 'node:url'
import { tanstackStart } from '@tanstack/react-start/plugin/vite'
import react from '@vitejs/plugin-react'
import { serve } from 'srvx'
import { createBuilder } from 'vite'
import { compress } from '../build.js'
import { builtFiles } from '../built-files.js'

/** Tovera as it is. @param {string} folder */
export const buildTovera = (folder) => build(folder)

/** The least that the framework serves. @param {string} folder */
export function buildEmpty(folder) {
  for (const [path, text] of Object.entries(emptyApp)) {
    mkdirSync(dirname(join(folder, path)), { recursive: true })
    writeFileSync(join(folder, path), text)
  }
  return build(folder, {
    root: folder,
    configFile: false,
    plugins: [tanstackStart({ srcDirectory: 'app' }), react()],
  })
}

/** @param {string} folder @param {import('vite').InlineConfig} [config] */
async function build(folder, config) {
  const outDir = resolve(folder, 'built')
  const builder = await createBuilder({ logLevel: 'error', ...config, build: { outDir } })
  await builder.buildApp()
  await compress(join(outDir, 'client/assets'))
  const { default: app, service } = await import(pathToFileURL(join(outDir, 'server/server.js')).href)
  return {
    /** The text of a document or a script. @param {string} address */
    async read(address) {
      if (address.startsWith('/assets/')) return readFileSync(join(outDir, 'client', address), 'utf8')
      return (await app.fetch(new Request(`http://localhost${address}`))).text()
    },
    /** @type {() => Promise<import('../../server/service').Service>} */
    service,
    /** Lets a browser in, at the address that it gives back. */
    async open() {
      const server = serve({
        port: 0,
        hostname: 'localhost',
        middleware: [builtFiles(outDir)],
        fetch: app.fetch,
        silent: true,
      })
      await server.ready()
      return server.url ?? ''
    },
    /** What the server answers to this request. @param {string} path @param {RequestInit} [request] */
    async answer(path, request) {
      const response = await app.fetch(new Request(`http://localhost${path}`, request))
      if (response.status !== 200) throw new Error(`${path}: ${await response.text()}`)
      return response
    },
  }
}

/** @param {string} path @param {string} [more] */
const oneLine = (path, more = '') => `
  import { createFileRoute } from '@tanstack/react-router'
  export const Route = createFileRoute('${path}')({ component: () => <p>Welcome back</p>, ${more} })`

const list = `
  import { createFileRoute } from '@tanstack/react-router'
  import { useState } from 'react'
  export const Route = createFileRoute('/list')({ component: List, ssr: false })
  const names = Array.from({ length: 20_000 }, (_, number) => 'Gift ' + number)
  function List() {
    const [search, setSearch] = useState('')
    const found = names.filter((name) => name.includes(search)).slice(0, 60)
    return (
      <>
        <input type="search" onChange={(event) => setSearch(event.target.value)} />
        {found.map((name) => <p key={name}>{name}</p>)}
      </>
    )
  }`

const emptyApp = {
  'app/router.tsx': `
    import { createRouter } from '@tanstack/react-router'
    import { routeTree } from './routeTree.gen'
    export const getRouter = () => createRouter({ routeTree })`,
  'app/routes/__root.tsx': `
    import { createRootRoute, HeadContent, Outlet, Scripts } from '@tanstack/react-router'
    export const Route = createRootRoute({
      component: () => <html><head><HeadContent /></head><body><Outlet /><Scripts /></body></html>,
    })`,
  'app/routes/index.tsx': oneLine('/'),
  // Drawn by the browser, as all pages are that need a sign-in.
  'app/routes/christmas.tsx': oneLine('/christmas', 'ssr: false'),
  'app/routes/list.tsx': list,
}
