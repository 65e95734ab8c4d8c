export type Ages = readonly [from: number, to: number]

const inMonths =
  /\b(\d{1,2})\s*(?:(?:[-–]|to)\s*(\d{1,2})\s*(?:months|m)\b|(?:m|months?)\s*(?:\+|plus\b|and (?:up|over|above)))|\bfrom (?:birth|newborn)\b/i
const forBabies =
  /\b(?:bab(?:y|ies)|kids?|toys?|toddler|newborn|infant|age[sd]?:? \d{1,2}(?:\s?[-–]\s?\d{1,2})? ?months)/i
const inYears = [
  // As a shelf: "Books / Children / 5-7" or "Books - Children - 5-7".
  /(?:[>/|]|(?<=\/.*\s)[-–])\s*(\d{1,2})\s*[-–]\s*(\d{1,2})\s*(?:$|[>/|])/,
  // As a size: "Child 9-11".
  /\b(?:child(?:ren)?'?s?|kids?|youth|junior|boys|girls) (\d{1,2}) ?[-–] ?(\d{1,2})\b/i,
  /\bage[sd]?:?\s*(\d{1,2})\s*(?:(?:[-–]|to)\s*(\d{1,2})\b|(\+|plus\b|(?:and )?(?:up|over|above|older)))?/i,
  /\b(\d{1,2})\s*(?:[-–]|to)\s*(\d{1,2})\s*(?:years?|yrs?)\b(?!\s*(?:warranty|guarantee|subscription|supply|diary))/i,
  /\b(\d{1,2})()\s*(?:years?|yrs?)\s*(?:old\s*)?(\+|plus\b|(?:and )?(?:up|over|above|older))/i,
  /\bfrom\s+(?:age\s+)?(\d{1,2})()\s*(years?|yrs?)\b/i,
  // "14+", but no "2+ players", "12+ hour battery" or "8+2 free".
  /(?<![£$.]|(?:players?|spf|size):? )\b([1-9]|1\d)()(\+)(?!\d|\s*(?:(?:in|hour|piece|pack|player|person|colour)\b|(?!kids|boys|girls)[a-z]+s\b))/i,
]

/** "PEGI 16", "Cert 15", "Rated 18". */
const rating =
  /\b(?:pegi|bbfc|cert(?:ificate)?|rated):?\s*[([]?(u|pg|3|7|12a?|15|16|18)\b(?!\s*(?:[./]\d|star|piece|pack))/i
/** As films and games have it behind their names: "(15)", "[PG]". */
const ratingInBrackets = /[([](?:pegi\s*)?(u|pg|3|7|12a?|15|16|18)[)\]]/i
const YEARS_OF: Record<string, number> = { u: 3, pg: 5 }

/** "Age 3-5", "7-9 yrs", "6 months+", "from 8 years", "14+", "PEGI 16": whom it mostly suits, and the limits that it names. */
export function statedAges(text: string, [first, last]: Ages, isFilmOrGame: boolean) {
  const [, rated] = rating.exec(text) ?? (isFilmOrGame ? ratingInBrackets.exec(text) : null) ?? []
  if (rated) return from(YEARS_OF[rated.toLowerCase()] ?? Number.parseInt(rated, 10), 99)
  // "Cursed from birth" is a thriller, and a coffee subscription may last for 3-12 months.
  const months = (first < 5 || forBabies.test(text)) && inMonths.exec(text)
  if (months) {
    const [, youngest = 0, oldest] = months
    const year = Math.floor(Number(youngest) / 12)
    const to = oldest ? Math.max(year, Math.ceil(Number(oldest) / 12) - 1) : 99
    return { best: [year, Math.min(to, year + 1)] as Ages, may: [year, to] as Ages }
  }
  const [, low, high, isOpen] = inYears.map((said) => said.exec(text)).find(Boolean) ?? []
  if (!low) return null
  const year = Math.min(Number(low), 18)
  const to = high ? Number(high) : year
  return isOpen ? from(year, Math.max(last, year + 4)) : { best: [year, to] as Ages, may: [year, to] as Ages }
}

function from(year: number, last: number): { best: Ages; may: Ages } {
  const first = Math.min(year, 18)
  return { best: [first, last], may: [first, 99] }
}
