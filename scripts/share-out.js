/** @typedef {{ name: string, bit: number, size: number, imports: number }} File */

/** Code that the same pages need, and the file it comes in. */
export class Part {
  size = 0
  /** @type {Set<Part>} */
  needs = new Set()

  /** @param {File} file @param {boolean} stays in that file */
  constructor(file, stays) {
    this.file = file
    this.stays = stays
  }
}

/** Sets of files are numbers with a bit for each. */
export class Files {
  /** @type {Map<string, File>} */
  #files = new Map()

  /** @param {string} name */
  named(name) {
    const file = this.#files.get(name) ?? { name, bit: 1 << this.#files.size, size: 0, imports: 0 }
    this.#files.set(name, file)
    if (this.#files.size > 32) throw new Error('A number has a bit for 32 files, not for more.')
    return file
  }

  all = () => [...this.#files.values()]
}

/**
 * Moves parts from file to file for as long as that has pages load less. The heaviest pages count by far the most.
 * @param {File[]} files
 * @param {Part[]} parts
 * @param {{ parts: Part[], importance: number }[]} pages
 */
export function shareOut(files, parts, pages) {
  const moving = parts.filter(({ stays }) => !stays).sort((one, other) => other.size - one.size)
  const open = files.filter((file) => !parts.some((part) => part.stays && part.file === file))
  let least = burden()
  for (let hasMoved = true; hasMoved; ) {
    hasMoved = false
    for (const part of moving) {
      moveToBest([part])
      // Of files that import each other, one would run before what it needs: so a part may have to take others along.
      moveToBest(andItsLike(part, (one, other) => one.needs.has(other)))
      moveToBest(andItsLike(part, (one, other) => other.needs.has(one)))
    }

    /** @param {Part[]} together parts of one file */
    function moveToBest(together) {
      let best = together[0]?.file
      for (const file of open) {
        for (const part of together) part.file = file
        const now = burden()
        if (now >= least) continue
        least = now
        best = file
        hasMoved = true
      }
      for (const part of together) part.file = best ?? part.file
    }
  }

  /** A part with others of its file, one leading to the next. @param {Part} part @param {(one: Part, other: Part) => boolean} leads */
  function andItsLike(part, leads) {
    const found = new Set([part])
    for (const one of found)
      for (const other of moving) if (other.file === part.file && leads(one, other)) found.add(other)
    return [...found]
  }

  /** What all pages load, for themselves and because a file imports it. */
  function burden() {
    for (const file of files) file.size = file.imports = 0
    for (const { file, size, needs } of parts) {
      file.size += size
      for (const needed of needs) if (needed.file !== file) file.imports |= needed.file.bit
    }
    for (const between of files)
      for (const file of files) if (file.imports & between.bit) file.imports |= between.imports
    if (files.some(({ imports, bit }) => imports & bit)) return Number.POSITIVE_INFINITY
    let sum = 0
    for (const page of pages) {
      let loaded = 0
      for (const { file } of page.parts) loaded |= file.bit | file.imports
      let size = 0
      for (const file of files) if (loaded & file.bit) size += file.size
      sum += (page.importance * size) ** 8
    }
    return sum
  }
}
