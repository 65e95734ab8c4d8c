/** In characters. Names of hosts end at 253; the rest is for the protocol and a port. */
const longest = { host: 300, address: 10_000 }

/**
 * The address that a text from outside holds, or null. Every such text is read here: finding out that a host of many
 * letters is none takes the server seconds.
 */
export function addressIn(text: string, base?: string | URL) {
  if (text.length > longest.address || hasEndlessHost(text)) return null
  try {
    return new URL(text, base)
  } catch {
    return null
  }
}

export const hasEndlessHost = (text: string) => upToPath(text).length > longest.host

/** Addresses are read without the tabs and line breaks in them, and any number of slashes may stand before a host. */
const upToPath = (text: string) => text.replace(/[\t\r\n]/g, '').match(/^[^\\/?#]*[\\/]*[^\\/?#]*/)?.[0] ?? ''
