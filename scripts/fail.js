/** Ends with a sentence instead of a stack trace. @param {string} reason @returns {never} */
export function fail(reason) {
  console.error(`\n${reason}\n`)
  process.exit(1)
}

/** What went wrong, and what that came from. @param {unknown} error */
export function reasonOf(error) {
  if (!(error instanceof Error)) return String(error)
  const { message, cause } = error
  // Where several addresses were tried, there is only a code.
  const reason = cause instanceof Error ? cause.message || Object(cause).code : ''
  return !reason || message.includes(reason) ? message : `${message}\n${reason}`
}

/** Says why nothing starts. @param {NodeJS.ErrnoException & { port?: number }} error @returns {never} */
export function refuseToStart(error) {
  if (error.code !== 'EADDRINUSE') fail(`Tovera could not start. ${reasonOf(error)}`)
  fail(
    `Port ${error.port} is taken. Perhaps Tovera is running already? Else choose another, such as PORT=3001.`,
  )
}
