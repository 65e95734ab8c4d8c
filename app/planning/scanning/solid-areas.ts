import type { PictureTiles, Place } from './picture-text'

export interface SolidArea extends Place {
  /** It has no straight edges: a thing that stands on the page's own ground. */
  isCutOut: boolean
}

/** What hangs together among the marked tiles, wherever that is thick. */
export function solidAreas(marks: Uint8Array, { side, columns, rows }: PictureTiles): SolidArea[] {
  const solid = new Uint8Array(marks.length)
  const sums = sumsOf(marks, columns, rows)
  const wide = columns + 1
  for (let y = 0; y + thickness <= rows; y++)
    for (let x = 0; x + thickness <= columns; x++) {
      const [above, below] = [y * wide + x, (y + thickness) * wide + x]
      const marked =
        (sums[below + thickness] ?? 0) -
        (sums[below] ?? 0) -
        (sums[above + thickness] ?? 0) +
        (sums[above] ?? 0)
      if (marked >= 0.95 * thickness ** 2)
        for (let row = y; row < y + thickness; row++)
          solid.fill(1, row * columns + x, row * columns + x + thickness)
    }
  const areas: SolidArea[] = []
  for (let start = solid.indexOf(1); start >= 0; start = solid.indexOf(1, start + 1)) {
    const open = [start]
    solid[start] = 0
    let size = 0
    let [left, top, right, bottom] = [columns, rows, 0, 0]
    for (let tile = open.pop(); tile !== undefined; tile = open.pop()) {
      size++
      const [x, y] = [tile % columns, Math.floor(tile / columns)]
      left = Math.min(left, x)
      right = Math.max(right, x + 1)
      top = Math.min(top, y)
      bottom = Math.max(bottom, y + 1)
      for (const next of [
        x > 0 ? tile - 1 : -1,
        x + 1 < columns ? tile + 1 : -1,
        tile - columns,
        tile + columns,
      ]) {
        if (!solid[next]) continue
        solid[next] = 0
        open.push(next)
      }
    }
    areas.push({
      left: left * side,
      top: top * side,
      right: right * side,
      bottom: bottom * side,
      isCutOut: size < 0.9 * (right - left) * (bottom - top),
    })
  }
  return areas
}

/** How many are marked above and to the left of each corner. */
function sumsOf(marks: Uint8Array, columns: number, rows: number) {
  const wide = columns + 1
  const sums = new Uint32Array(wide * (rows + 1))
  for (let y = 0; y < rows; y++)
    for (let x = 0, row = 0; x < columns; x++) {
      row += marks[y * columns + x] ?? 0
      sums[(y + 1) * wide + x + 1] = (sums[y * wide + x + 1] ?? 0) + row
    }
  return sums
}

/** Lines, icons and small print are thinner than a photo. */
const thickness = 5
