/**
 * The cells of one row of a CSV file, where a quoted cell may hold separators and line breaks. `unfinished` where the
 * next line belongs to it, too.
 */
export function csvCells(text: string, separator = ','): string[] | 'unfinished' | 'nonsense' {
  const line = text.endsWith('\r') ? text.slice(0, -1) : text
  if (!line.includes('"')) return line.split(separator)
  const cell = new RegExp(`(?:"([^"]*(?:""[^"]*)*)"|([^"${separator}]*))([${separator}]|$)`, 'y')
  const cells: string[] = []
  while (true) {
    const found = cell.exec(line)
    if (!found) return line.split('"').length % 2 ? 'nonsense' : 'unfinished'
    cells.push(found[1]?.replaceAll('""', '"') ?? found[2] ?? '')
    if (!found[3]) return cells
  }
}
