/**
 * Narrows unknown values to records, texts and lists. An array is no record, blank text fails, and
 * an empty list passes.
 */
type Fields = Record<string, unknown>

export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

export const isNonBlank = (value: unknown): value is string =>
  typeof value === 'string' && value.trim() !== ''

export const isListOf = (value: unknown, isEntry: (entry: Fields) => boolean): value is Fields[] =>
  Array.isArray(value) && value.every((entry) => isRecord(entry) && isEntry(entry))
