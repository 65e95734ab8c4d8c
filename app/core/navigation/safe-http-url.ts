/** A web address that came from outside, trimmed and otherwise as it was written; null when it isn't a plain one. */
export function safeHttpUrl(value: unknown) {
  const address = typeof value === 'string' ? value.trim() : ''
  if (address.length < 8 || address.length > 2048 || /\s|[^!-~\u0080-\uffff]/.test(address)) return null
  if (!URL.canParse(address)) return null
  const { protocol, hostname, username, password } = new URL(address)
  return /^https?:$/.test(protocol) && hostname && !username && !password ? address : null
}
