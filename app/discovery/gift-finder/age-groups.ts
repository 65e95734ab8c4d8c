/**
 * Translates the codes under which an age group may be saved into an audience for searching and a
 * label for reading. One table feeds both lookups, so a code added to a row gets both at once; for
 * instance 6_8 gives child and 7–10.
 */
export type Audience = 'baby' | 'toddler' | 'child' | 'teen' | 'adult'

// Older ways of saving an age group stand beside today's and share its label.
const AGE_GROUPS: { audience: Audience; label: string; codes: string[] }[] = [
  { audience: 'toddler', label: '0–2', codes: ['under_3', '0_2', '0_2_years'] },
  { audience: 'toddler', label: '3–6', codes: ['3_5', '3_6'] },
  { audience: 'child', label: '7–10', codes: ['6_8', '7_10'] },
  { audience: 'child', label: '11–13', codes: ['9_12', '11_13'] },
  { audience: 'teen', label: '14–18', codes: ['13_15', '13_17', '13_18', '14_18', '16_17'] },
  { audience: 'adult', label: 'Adult', codes: ['adult'] },
]

/**
 * Codes must already be in normalised form, in lower case with underscores, and belong to one row
 * only: a repeated code would take the last row's value.
 */
export const AGE_GROUP_AUDIENCE = new Map(
  AGE_GROUPS.flatMap(({ audience, codes }) => codes.map((code) => [code, audience] as const)),
)

export const AGE_GROUP_LABELS = new Map(
  AGE_GROUPS.flatMap(({ label, codes }) => codes.map((code) => [code, label] as const)),
)
