import { resolve } from 'node:path'
import { pathToFileURL } from 'node:url'
import { build } from './build.js'
import { fail } from './fail.js'
import { install } from './install.js'

process.env.NODE_ENV = 'production'

install()
const entry = pathToFileURL(resolve(await build(), 'server/server.js')).href
const { runCommand, service } = await import(entry)
console.log(
  await runCommand(process.argv.slice(2), service).catch((/** @type {Error} */ error) => fail(error.message)),
)
process.exit()
