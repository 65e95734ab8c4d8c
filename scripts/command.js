/*
 * Runs one command from the command line against the built server, building it first if needed,
 * and prints the data's place and the result.
 */
import { resolve } from 'node:path'
import { pathToFileURL } from 'node:url'
import { build } from './build.js'
import { fail, reasonOf } from './fail.js'
import { dataPlace } from './greet.js'
import { install } from './install.js'

// The build inherits this, and the server's modules find it set when they load.
process.env.NODE_ENV = 'production'

install()
const entry = pathToFileURL(resolve(await build(), 'server/server.js')).href
const { readSettings, runCommand, service } = await import(entry)
try {
  console.log(`\n  data   ${dataPlace(readSettings())}\n`)
  console.log(await runCommand(process.argv.slice(2), service))
} catch (error) {
  fail(reasonOf(error))
}
// Ends the process even if the service still holds something open.
process.exit()
