/** The start of a text; an emoji that no longer fits goes as a whole, since half of one can't be saved. */
export const cutText = (text: string, length: number) => text.slice(0, length).replace(/[\uD800-\uDBFF]$/, '')
