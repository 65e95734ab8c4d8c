/** Where it doesn't fit on one line, it goes on below after its @ and not in the middle of a word. */
export function EmailAddress({ children }: { children: string }) {
  const host = children.indexOf('@') + 1
  return (
    <>
      {children.slice(0, host)}
      <wbr />
      {children.slice(host)}
    </>
  )
}
