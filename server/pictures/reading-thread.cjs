const { dirname, join } = require('node:path')
const { parentPort } = require('node:worker_threads')
const { decode } = require('jpeg-js')
const { createWorker, OEM, PSM } = require('tesseract.js')

const reader = startReader()

parentPort?.on('message', async (/** @type {Uint8Array} */ jpeg) => {
  const answer = await read(jpeg).then(
    (found) => ({ found }),
    (error) => ({ problem: String(error) }),
  )
  parentPort?.postMessage(answer)
})

/** @param {Uint8Array} jpeg */
async function read(jpeg) {
  const { picture, scale, width, height, tiles } = enlarge(jpeg)
  const { data } = await (await reader).recognize(asFile(picture), {}, { blocks: true })
  const lines = (data.blocks ?? []).flatMap(({ paragraphs }) => paragraphs.flatMap(({ lines }) => lines))
  const words = lines.map(({ words }) =>
    words.map(({ text, confidence, bbox }) => ({
      text,
      confidence,
      isStruck: text.includes('£') && isStruck(picture, bbox),
      left: bbox.x0 / scale,
      top: bbox.y0 / scale,
      right: bbox.x1 / scale,
      bottom: bbox.y1 / scale,
    })),
  )
  return { width, height, lines: words, tiles }
}

async function startReader() {
  const data = dirname(require.resolve('@tesseract.js-data/eng/package.json'))
  const worker = await createWorker('eng', OEM.LSTM_ONLY, {
    langPath: join(data, '4.0.0_best_int'),
    cacheMethod: 'none',
    // Without it, a broken picture would end this thread.
    errorHandler() {},
  })
  await worker.setParameters({ tessedit_pageseg_mode: PSM.SPARSE_TEXT, user_defined_dpi: '150' })
  return worker
}

/**
 * The picture in grey, and large enough for small print.
 * @param {Uint8Array} jpeg
 */
function enlarge(jpeg) {
  const limits = { maxResolutionInMP: 4, maxMemoryUsageInMB: 256 }
  const { width, height, data } = decode(jpeg, { ...limits, useTArray: true, formatAsRGBA: false })
  const scale = Math.min(2, Math.max(1, Math.sqrt(3_000_000 / (width * height))))
  const grey = new Float32Array(width * height)
  for (let pixel = 0, at = 0; pixel < grey.length; pixel++, at += 3)
    grey[pixel] = 0.299 * (data[at] ?? 0) + 0.587 * (data[at + 1] ?? 0) + 0.114 * (data[at + 2] ?? 0)

  const columns = neighbours(width, scale)
  const rows = neighbours(height, scale)
  const pixels = Buffer.alloc(columns.length * rows.length)
  let at = 0
  for (const row of rows) {
    const above = row.first * width
    const below = row.second * width
    for (const { first, second, share } of columns) {
      const upper = (grey[above + first] ?? 0) * (1 - share) + (grey[above + second] ?? 0) * share
      const lower = (grey[below + first] ?? 0) * (1 - share) + (grey[below + second] ?? 0) * share
      pixels[at++] = upper * (1 - row.share) + lower * row.share
    }
  }
  return {
    picture: { pixels, width: columns.length, height: rows.length },
    scale,
    width,
    height,
    tiles: tilesOf(data, width, height),
  }
}

/**
 * The mean colours of small squares: enough to tell photos from their page.
 * @param {Uint8Array} data
 * @param {number} width
 * @param {number} height
 */
function tilesOf(data, width, height) {
  const side = 4
  const [columns, rows] = [Math.floor(width / side), Math.floor(height / side)]
  const colours = new Uint8Array(columns * rows * 3)
  for (let at = 0; at < colours.length; at++) {
    const tile = Math.floor(at / 3)
    const left = (tile % columns) * side
    const top = Math.floor(tile / columns) * side
    let sum = 0
    for (let y = top; y < top + side; y++)
      for (let x = left; x < left + side; x++) sum += data[(y * width + x) * 3 + (at % 3)] ?? 0
    colours[at] = sum / side ** 2
  }
  return { side, columns, rows, colours }
}

/**
 * For each place along the enlarged side, between which two of the original it lies and how near to the second.
 * @param {number} length
 * @param {number} scale
 */
function neighbours(length, scale) {
  return Array.from({ length: Math.round(length * scale) }, (_, place) => {
    const from = Math.min(length - 1, Math.max(0, (place + 0.5) / scale - 0.5))
    const first = Math.floor(from)
    return { first, second: Math.min(length - 1, first + 1), share: from - first }
  })
}

/** @typedef {{ pixels: Buffer, width: number, height: number }} Picture */

/**
 * As the plainest kind of file there is.
 * @param {Picture} picture
 */
const asFile = ({ pixels, width, height }) =>
  Buffer.concat([Buffer.from(`P5\n${width} ${height}\n255\n`), pixels])

/**
 * Whether a line runs through the middle of a word: so shops write what a thing no longer costs.
 * @param {Picture} picture
 * @param {import('tesseract.js').Bbox} word
 */
function isStruck({ pixels, width }, { x0, y0, x1, y1 }) {
  const rows = Array.from({ length: y1 - y0 }, (_, row) =>
    pixels.subarray((y0 + row) * width + x0, (y0 + row) * width + x1),
  )
  const all = Buffer.concat(rows).sort()
  const darkest = all[0] ?? 0
  const lightest = all.at(-1) ?? 0
  const ground = all[Math.floor(all.length / 2)] ?? 0
  const contrast = Math.max(ground - darkest, lightest - ground)
  const middle = rows.slice(Math.floor(rows.length * 0.3), Math.ceil(rows.length * 0.75))
  return middle.some((row) =>
    row.subarray(3, -3).every((pixel) => Math.abs(pixel - ground) > contrast * 0.25),
  )
}
