/** What the database takes: see db/access/925-longest-texts.sql and 920-sound-values.sql. */
export const longestText = 5000
const longestName = 500

/** In characters, for a field of this name: as in the database, those that end so hold names. */
export const longestIn = (field = '') => (/name$/i.test(field) ? longestName : longestText)

/** A year typed with two digits would be one of the first century. */
export const soundDays = { min: '1900-01-01', max: '2200-12-31' }
