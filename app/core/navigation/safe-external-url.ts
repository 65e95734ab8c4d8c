import { addressIn } from './web-address'

/** A web address that may be opened as a link, or null. */
export function safeExternalUrl(value: unknown) {
  const text = typeof value === 'string' ? value.trim() : ''
  const address = text.length <= 3000 && !hasControlCharacter(text) && addressIn(text)
  if (!address) return null
  const { protocol, hostname, username, password, href } = address
  const isPlainWebAddress = /^https?:$/.test(protocol) && hostname && !username && !password
  return isPlainWebAddress ? href : null
}

const hasControlCharacter = (text: string) =>
  [...text].some((character) => character < ' ' || character === '\u007f')
