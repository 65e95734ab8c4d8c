/** Ends with a sentence instead of a stack trace. @param {string} reason @returns {never} */
export function fail(reason) {
  console.error(`\n${reason}\n`)
  process.exit(1)
}

/** Says why nothing starts. @param {NodeJS.ErrnoException & { port?: number }} error @returns {never} */
export function refuseToStart(error) {
  if (error.code !== 'EADDRINUSE') fail(`Tovera could not start. ${error.message}`)
  fail(
    `Port ${error.port} is taken. Perhaps Tovera is running already? Else choose another, such as PORT=3001.`,
  )
}
