/** The text of a page: in UTF-8 where it is that, else as the page says, else as old pages are written. */
export function textOf(bytes: Buffer, type = '') {
  try {
    // A page that was cut may end within a letter.
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes, { stream: true })
  } catch {
    const declared = encodingIn(type) ?? encodingIn(bytes.toString('latin1', 0, 2_000))
    // Given whole, Node 20 takes windows-1252 for latin1, and loses dashes and curly quotes.
    return decoderFor(declared).decode(bytes, { stream: true })
  }
}

const encodingIn = (text: string) => text.match(/charset\s{0,9}=\s{0,9}["']?([\w-]+)/i)?.[1]

function decoderFor(encoding = 'windows-1252') {
  try {
    return new TextDecoder(encoding)
  } catch {
    return new TextDecoder('windows-1252')
  }
}
