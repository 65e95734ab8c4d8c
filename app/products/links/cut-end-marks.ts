/** A link without the full stop or bracket of the sentence it stood in. */
export function cutEndMarks(link: string) {
  // A pattern for this takes seconds on a long row of brackets.
  let end = link.length
  while (end > 0 && ')]}.,;:!'.includes(link.charAt(end - 1))) end--
  return link.slice(0, end)
}
