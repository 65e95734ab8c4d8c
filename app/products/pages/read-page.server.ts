import { setImmediate } from 'node:timers/promises'
import { Parser } from 'htmlparser2'
import { cutText } from '~/app/core/text/cut-text'
import { microdata } from './microdata'
import { readJson } from './read-json'

/** What a page says about itself. */
export interface PageFacts {
  title: string
  /** The first one that people see. */
  heading: string
  /** By the lower-case name or property of the tag; the first one counts. */
  meta: Map<string, string>
  /** As schema.org describes it, from scripts first. */
  data: unknown[]
}

const pieceLength = 16_384
const deepest = 1_000
/** In milliseconds of work: shop pages take a tenth of it. */
const longest = 1_000
const longestScripts = 2_000_000

/** Reads a page piece by piece, so that nobody else waits for a large one. What is made to stall is left half read. */
export async function readPage(html: string): Promise<PageFacts> {
  const scripts: string[] = []
  const meta = new Map<string, string>()
  const items = microdata()
  let title: string | undefined
  let heading: string | undefined
  let headingDepth = 0
  let text: 'title' | 'data' | undefined
  let depth = 0
  let scriptLength = 0
  let drawings = 0

  const parser = new Parser({
    onopentag(tag, attributes) {
      depth++
      items.open(tag, attributes)
      if (tag === 'svg') drawings++
      // Drawings have titles of their own.
      if (tag === 'title' && title === undefined && drawings === 0) {
        text = 'title'
        title = ''
      } else if (tag === 'script' && /^application\/ld\+json\b/i.test(attributes.type?.trim() ?? '')) {
        text = 'data'
        scripts.push('')
      } else if (tag === 'h1' && heading === undefined) {
        heading = ''
        headingDepth = depth
      } else if (tag === 'meta' && attributes.content) {
        const name = (attributes.property ?? attributes.name ?? '').toLowerCase()
        if (name && !meta.has(name)) meta.set(name, cutText(attributes.content, 5_000))
      }
    },
    ontext(piece) {
      if (headingDepth > 0) heading = cutText(heading + piece, 1_000)
      if (text === 'title') title = cutText(title + piece, 1_000)
      else if (text === 'data') {
        scriptLength += piece.length
        if (scriptLength <= longestScripts) scripts.push(scripts.pop() + piece)
      } else items.text(piece)
    },
    onclosetag(tag) {
      if (depth === headingDepth) headingDepth = 0
      depth--
      if (tag === 'svg') drawings--
      text = undefined
      items.close()
    },
  })

  let worked = 0
  for (let at = 0; at < html.length && depth < deepest && worked < longest; at += pieceLength) {
    const began = performance.now()
    parser.write(html.slice(at, at + pieceLength))
    worked += performance.now() - began
    await setImmediate()
  }
  // Not ended: whatever is still open was cut off, and closing it all could take long.
  return {
    title: title ?? '',
    heading: heading ?? '',
    meta,
    data: [...scripts.flatMap(readJson), ...items.found],
  }
}

/** The text of what may hold markup or entities, on one line. Half an emoji or a control character can't be saved. */
export function plainText(markup: string) {
  const pieces: string[] = []
  const parser = new Parser({ ontext: (piece) => pieces.push(piece), onclosetag: () => pieces.push(' ') })
  parser.end(cutText(markup, 20_000))
  return pieces
    .join('')
    .replace(/[\s\p{Cc}\p{Cs}]+/gu, ' ')
    .trim()
}
