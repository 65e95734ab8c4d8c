/** People write lists as they like: with commas, new lines, bullets. */
export const listEntries = (text: unknown) =>
  typeof text === 'string'
    ? text
        .split(/[\n,;|•]+/)
        .map((entry) => entry.trim())
        .filter(Boolean)
    : []
