/** The files that a first visit runs, by the names that `chunks.js` gives them. */
const first = /^(main|basics|common|planner)$/

/**
 * Chromium compiles a function when it is first called, while people wait for the page. By this word, which has to be
 * the first of a file, it compiles all functions while the file is still on its way. Other browsers take it for a
 * comment. Where few functions are called, it would only take memory.
 * @type {import('vite').Plugin}
 */
export const compiledFirst = {
  name: 'tovera:compiled-first',
  apply: 'build',
  applyToEnvironment: ({ name }) => name === 'client',
  generateBundle: {
    // Vite itself writes above everything that comes earlier.
    order: 'post',
    handler(_, files) {
      for (const file of Object.values(files))
        if (file.type === 'chunk' && (file.isEntry || first.test(file.name)))
          file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
    },
  },
}
