import { build } from 'vite'

const ending = /\?thread$/

/**
 * `import code from './some-work?thread'` gives a module with all that it needs as the text of one script, for a thread
 * to run: in the built server as in tests and development.
 * @type {import('vite').Plugin}
 */
export const threads = {
  name: 'tovera:threads',
  enforce: 'pre',
  load: {
    filter: { id: ending },
    async handler(id) {
      const module = id.replace(ending, '')
      const built = await build({
        configFile: false,
        logLevel: 'error',
        resolve: { tsconfigPaths: true },
        ssr: { noExternal: true },
        build: { ssr: module, write: false, rolldownOptions: { output: { format: 'cjs' } } },
      })
      const [script] = [built].flat().flatMap((result) => ('output' in result ? result.output : []))
      if (script?.type !== 'chunk') throw new Error(`${module} gave no script.`)
      for (const path of script.moduleIds) if (!path.startsWith('\0')) this.addWatchFile(path)
      return `export default ${JSON.stringify(script.code)}`
    },
  },
}
