/** As much of a text as is read at once, in whole lines. */
export function readAtOnce(text: string, most = 100_000) {
  const end = text.length > most ? text.lastIndexOf('\n', most) : -1
  return text.slice(0, end < 0 ? most : end)
}

/** The lines that hold something, each without needless blanks. */
export const splitTextLines = (text: string) =>
  text
    .split(/\r?\n/)
    .map((line) => line.replace(/\s+/g, ' ').trim())
    .filter(Boolean)
