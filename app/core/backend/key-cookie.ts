/** What our cookies are called on a page. */
export function cookieName(
  kind: '' | '-key' | '-device' | '-guest',
  { protocol, port }: Pick<URL, 'protocol' | 'port'>,
) {
  // Browsers share cookies between the ports of one machine, and two copies of Tovera may run there.
  return protocol === 'https:' ? `__Host-tovera${kind}` : `tovera${kind}-${port || 80}`
}

/**
 * The half of a sign-in's key that pages send themselves. The server sets this cookie: what a page keeps on its own,
 * some browsers forget after a week without a visit.
 */
export function readKeyCookie() {
  // On the server nobody's page holds a key.
  if (typeof document === 'undefined') return
  const start = `${cookieName('-key', location)}=`
  const cookie = document.cookie.split('; ').find((cookie) => cookie.startsWith(start))
  return cookie?.slice(start.length)
}

export function removeKeyCookie() {
  const secure = location.protocol === 'https:' ? '; Secure' : ''
  // biome-ignore lint/suspicious/noDocumentCookie: the other way isn't there in every browser
  document.cookie = `${cookieName('-key', location)}=; Path=/; Max-Age=0; SameSite=Strict${secure}`
}
