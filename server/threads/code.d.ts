/** A module as a script that a thread can run. */
declare module '*?thread' {
  const code: string
  export default code
}
