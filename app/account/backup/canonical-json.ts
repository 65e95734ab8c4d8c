/** The same text for the same document, however its members were ordered: by that the server knows it again. */
export const canonicalJson = (value: unknown) => JSON.stringify(value, (_key, inner) => sorted(inner))

function sorted(value: unknown) {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return value
  // JavaScript itself puts whole numbers first.
  return Object.fromEntries(Object.entries(value).sort(([one], [other]) => (one < other ? -1 : 1)))
}
