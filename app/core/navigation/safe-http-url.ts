import { addressIn } from './web-address'

/** A web address that came from outside, trimmed and otherwise as it was written; null when it isn't a plain one. */
export function safeHttpUrl(value: unknown) {
  const text = typeof value === 'string' ? value.trim() : ''
  if (text.length < 8 || text.length > 2048 || /\s|[^!-~\u0080-\uffff]/.test(text)) return null
  const address = addressIn(text)
  if (!address) return null
  const { protocol, hostname, username, password } = address
  return /^https?:$/.test(protocol) && hostname && !username && !password ? text : null
}
