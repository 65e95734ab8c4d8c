/** The data of a script, as a list; empty where it can't be read. Shops write it by hand more often than they should. */
export function readJson(script: string): unknown[] {
  if (isDeep(script)) return []
  for (const text of [script, mended(script)]) {
    try {
      return [JSON.parse(text)]
    } catch {}
  }
  return []
}

/** Made to stall: a million levels take a second. */
function isDeep(script: string) {
  let depth = 0
  for (let at = 0; at < script.length && depth <= 200; at++) {
    const character = script.charAt(at)
    if (character === '[' || character === '{') depth++
    else if (character === ']' || character === '}') depth--
  }
  return depth > 200
}

/** Without comment marks and the like around it, raw line breaks in its texts, and commas after the last entry. */
function mended(written: string) {
  const script = written.replace('<![CDATA[', '').replace(']]>', '')
  const start = script.search(/[[{]/)
  const end = Math.max(script.lastIndexOf('}'), script.lastIndexOf(']'))
  const pieces: string[] = []
  let inText = false
  let from = start
  for (let at = start; at >= 0 && at <= end; at++) {
    const character = script.charAt(at)
    if (character === '"') inText = !inText
    else if (inText && character === '\\') at++
    else if (inText ? character < ' ' : character === ',' && isLast(script, at + 1)) {
      pieces.push(script.slice(from, at), inText ? ' ' : '')
      from = at + 1
    }
  }
  return pieces.join('') + script.slice(from, end + 1)
}

function isLast(script: string, at: number) {
  const next = /\S/y
  const blank = /\s*/y
  blank.lastIndex = at
  blank.test(script)
  next.lastIndex = blank.lastIndex
  return '}]'.includes(next.exec(script)?.[0] ?? ' ')
}
