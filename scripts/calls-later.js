const atOnce = 'import { serverFnFetcher } from "./serverFnFetcher.js"'
const later =
  'const serverFnFetcher = async (...call) => (await import("./serverFnFetcher.js")).serverFnFetcher(...call)'

/**
 * Fetches what it takes to talk with functions of the server when one is first called. It is large, and pages show
 * without.
 * @type {import('vite').Plugin}
 */
export const callsLater = {
  name: 'tovera:calls-later',
  apply: 'build',
  applyToEnvironment: ({ name }) => name === 'client',
  transform: {
    filter: { id: /\/client-rpc\/createClientRpc\.js$/ },
    handler(code) {
      if (!code.includes(atOnce))
        this.error('It fetches functions in another way now. Every page would load that.')
      return code.replace(atOnce, later)
    },
  },
}
