export const wordsOf = (text: string): string[] => text.toLowerCase().match(/[\p{L}\d]+/gu) ?? []

/** Equal for two ways of writing the same. */
export const plain = (text: string) => wordsOf(text).join('')
