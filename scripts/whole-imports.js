import { fileURLToPath } from 'node:url'

const importWhole = fileURLToPath(new URL('../app/core/loading-code/import-whole.ts', import.meta.url))

/**
 * Puts our own way of importing code in the place of Vite's, which can't try again what got lost.
 * @type {import('vite').Plugin}
 */
export const wholeImports = {
  name: 'tovera:whole-imports',
  enforce: 'pre',
  load: {
    filter: { id: /^\0vite\/preload-helper\.js$/ },
    handler: () => `export { importWhole as __vitePreload } from ${JSON.stringify(importWhole)}`,
  },
}
