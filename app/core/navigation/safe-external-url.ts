/** A web address that may be opened as a link, or null. */
export function safeExternalUrl(value: unknown) {
  const text = typeof value === 'string' ? value.trim() : ''
  if (text.length > 3000 || hasControlCharacter(text) || !URL.canParse(text)) return null
  const { protocol, hostname, username, password, href } = new URL(text)
  const isPlainWebAddress = /^https?:$/.test(protocol) && hostname && !username && !password
  return isPlainWebAddress ? href : null
}

const hasControlCharacter = (text: string) =>
  [...text].some((character) => character < ' ' || character === '\u007f')
