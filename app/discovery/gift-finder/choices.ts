/**
 * Holds the limits and the fixed choices that a gift search can offer: ages, budgets and kinds of
 * gift. Each choice pairs the label people read with the value or words a search works with, so
 * changing a label leaves the search value alone, except for gift kinds, whose label is also their
 * key.
 */
export const MAX_TEMPORARY_INTERESTS = 3
/**
 * Counted in characters and applied to the whole query, including an audience word added at its
 * end.
 */
export const MAX_QUERY_LENGTH = 140

/**
 * The representative age stands for the whole band and should fall inside it. Two bands contain
 * 18, but their ages 17 and 21 lie on either side of the step from teen to adult in
 * ageBandFromAge.
 */
export const AGE_BANDS = [
  { label: '0–2', value: '0-2', representativeAge: '1' },
  { label: '3–5', value: '3-5', representativeAge: '4' },
  { label: '6–8', value: '6-8', representativeAge: '7' },
  { label: '9–12', value: '9-12', representativeAge: '10' },
  { label: '13–15', value: '13-15', representativeAge: '14' },
  { label: '16–18', value: '16-18', representativeAge: '17' },
  { label: '18–24', value: '18-24', representativeAge: '21' },
  { label: '25–34', value: '25-34', representativeAge: '29' },
  { label: '35–49', value: '35-49', representativeAge: '42' },
  { label: '50–64', value: '50-64', representativeAge: '57' },
  { label: '65+', value: '65-plus', representativeAge: '70' },
] as const

/** Bounds in pounds; an empty one is no bound. */
export const BUDGET_BANDS = [
  { label: 'Under £10', value: 'under-10', min: '', max: '10' },
  { label: '£10–£20', value: '10-20', min: '10', max: '20' },
  { label: '£20–£50', value: '20-50', min: '20', max: '50' },
  { label: '£50–£100', value: '50-100', min: '50', max: '100' },
  { label: '£100+', value: '100-plus', min: '100', max: '' },
  { label: 'Any budget', value: 'any', min: '', max: '' },
] as const

/** What each kind of gift adds to a search. */
export const GIFT_KIND_QUERY_WORDS = {
  'Something fun': 'fun gift',
  'Something useful': 'useful gift',
  'Something thoughtful': 'thoughtful gift',
  'Something unusual': 'unusual gift',
  'An experience': 'experience gift',
  'A keepsake': 'keepsake gift',
  'A small gift': 'small gift',
  'A main present': 'main present',
  'A stocking filler': 'stocking filler',
  'Luxury / treat': 'luxury treat gift',
  'I have no idea': 'gift idea',
}

/**
 * Taken from the keys above, so a new kind of gift needs only one new entry there.
 */
export type GiftKind = keyof typeof GIFT_KIND_QUERY_WORDS

/**
 * Keeps the order in which the kinds are written above. The cast is needed because Object.keys
 * returns plain strings.
 */
export const GIFT_KINDS = Object.keys(GIFT_KIND_QUERY_WORDS) as GiftKind[]
