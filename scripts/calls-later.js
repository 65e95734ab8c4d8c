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
    handler: (code) =>
      code.replace(
        'import { serverFnFetcher } from "./serverFnFetcher.js"',
        'const serverFnFetcher = async (...call) => (await import("./serverFnFetcher.js")).serverFnFetcher(...call)',
      ),
  },
}
