/*
 * Configures Vite for the app, with Tailwind, TanStack Start, React and the project's own plugins
 * from scripts.
 */
import tailwindcss from '@tailwindcss/vite'
import { tanstackStart } from '@tanstack/react-start/plugin/vite'
import react from '@vitejs/plugin-react'
import { defineConfig } from 'vite'
import { callsLater } from './scripts/calls-later.js'
import { chunks } from './scripts/chunks.js'
import { compiledFirst } from './scripts/compiled-first.js'
import { singleIcons } from './scripts/single-icons.js'
import { threads } from './scripts/threads.js'
import { wholeImports } from './scripts/whole-imports.js'

/**
 * The chunk rules apply to the client build alone. Importing a *.server.* file or anything under
 * server into client code is an error, and files with .test. in their name don't become routes.
 */
export default defineConfig({
  resolve: { tsconfigPaths: true },
  environments: {
    client: { build: { rolldownOptions: { output: { codeSplitting: chunks } } } },
  },
  plugins: [
    tailwindcss(),
    tanstackStart({
      srcDirectory: 'app',
      router: { routeFileIgnorePattern: '\\.test\\.' },
      importProtection: {
        behavior: 'error',
        client: { files: ['**/*.server.*', 'server/**'] },
      },
    }),
    react(),
    singleIcons,
    wholeImports,
    callsLater,
    compiledFirst,
    threads,
  ],
})
